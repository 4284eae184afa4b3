#include "Game.h"

#include "engine/Files.h"
#include "engine/Package.h"
#include "engine/Picture.h"
#include "net/Resources.h"

TEST(Resources, GiveOnlyWhatIsKeptWhileASceneIsLeft) {
    const std::string kept = "Sprite/Interior/building_233", other = "Sprite/Interior/building_234";
    EXPECT_TRUE(Resources::Load<PictureRef>(kept, true));
    EXPECT_EQ(Resources::Load<Asset>(kept, true).name, "building_233");
    Resources::LoadStop = true;
    EXPECT_TRUE(Resources::Load<PictureRef>(kept, true));
    EXPECT_FALSE(Resources::Load<PictureRef>(other, true));
    EXPECT_TRUE(Resources::Load<PictureRef>(other, false));
    Resources::CleanCache();
    EXPECT_FALSE(Resources::Load<PictureRef>(kept, true));

    SceneObject::Create("Next scene").AddComponent<ResourcesManager>();
    EXPECT_TRUE(Resources::Load<PictureRef>(kept, true));
}

TEST(Resources, MissingOnesAreLookedForAgain) {
    Files::contentFolder(TestFolder());
    EXPECT_FALSE(Resources::Load<Link<SceneObject>>("Stage1", true));
    ASSERT_TRUE(Files::Write(TestFolder() + "/templates/Stage1.jsonc", R"({"name": "Pack"})"));
    EXPECT_EQ(Resources::Load<Link<SceneObject>>("Stage1", true)->name, "Pack");
    ASSERT_TRUE(Files::Write(TestFolder() + "/templates/Stage2.jsonc", R"({"nam": "Pack"})"));
    ExpectError("Stage2.jsonc:1");
    EXPECT_FALSE(Resources::Load<Link<SceneObject>>("Stage2", true));
}
