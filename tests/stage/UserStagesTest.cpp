// Stages that players have made: the list of them, the way into one, and the editor's tiles.
#include "Game.h"
#include "app/MessageWindow.h"
#include "data/SaveData.h"
#include "engine/Label.h"
#include "engine/SceneFile.h"
#include "engine/Sprite.h"
#include "net/URL.h"
#include "play/StageModeManager.h"
#include "server/Server.h"
#include "stage/CreateBlock.h"
#include "stage/Palette.h"
#include "stage/UserStage.h"
#include "stage/UserStageManager.h"

namespace {
const std::string kBoard = "ggggggggg" "00x000000" "3000g0000" "0060000a0" "000000000" "000000000" "000000000" "000000000" "000000000"
                           "000000000" "ggggggggg";

std::string Row(int id, const std::string& name, const std::string& data) {
    return R"({"id":)" + std::to_string(id) + R"(,"user_name":")" + name + R"(","stage_data":")" + data + R"("})";
}
}

TEST(UserStages, AreListedAndPlayedForAHeart) {
    Server server;
    const std::string good = "5,20,1000,2000,3000,0,0,0,0,0,0,0,0,0,0,0," + kBoard;
    server.Answer("/user/losdPostingStageList", R"({"stageList":[)" + Row(7, "Tora", good) + "," + Row(8, "Short", "5,20,1000") + "," +
                                                    Row(9, "Half a board", good.substr(0, good.size() - 20)) + "," + Row(10, "[ff0000]Momo", good) + "]}");
    Velmora::Scenic::WWW::Json::URL::hosts(server.address());
    LoadScene("Start");
    SaveData::instance->data.chancePoint = 3;
    LoadScene("StageSelect000");
    SceneFile::BuildText(R"({ "use": "UserStages", "name": "Player stages" })")[0]->SetParent(&SceneObject::Create("More"), false);
    Get<MessageWindow>("Player stages").Open();
    UserStageManager& list = Get<UserStageManager>("Player stages/Frame/Content/List");
    WaitUntil([&] { return list.stageList.size() == 2; }, "the whole ones");
    Steps(40);
    UserStage &first = *list.stageList[0], &second = *list.stageList[1];
    EXPECT_EQ(second.object().localPosition().x, -first.object().localPosition().x);
    EXPECT_EQ(second.producerNameLabel->text(), "[ff0000]Momo");
    const auto tiles = first.object().GetComponentsBelow<CreateBlock>();
    ASSERT_EQ(tiles.size(), 81u);
    EXPECT_EQ(tiles[2]->flontSprite->spriteName(), "block_27_1");
    EXPECT_EQ(tiles[9]->sprite->spriteName(), "block_11_1");
    EXPECT_FALSE(tiles[13]->sprite->object().active()) << "a wall";

    first.Play();
    Steps(40);
    EXPECT_EQ(Get<Label>("Ready window/Frame/Ribbon/Title").text(), "CREATE:Tora");
    Tap("Ready window/Frame/Content/Play");
    WaitForScene("Stage");
    Steps(60);
    EXPECT_EQ(StageModeManager::kind(), PlayKind::PlayersStage);
    EXPECT_EQ(Get<StageModeManager>("StageModeManager").restTouch(), 20);
    EXPECT_EQ(SaveData::instance->data.chancePoint, 2);
}

TEST(StageEditor, PaintsTilesWithTheChosenKind) {
    LoadScene("Start");
    CreateBlock& tile = *SceneFile::Template("CreateBlock").Copy().GetComponent<CreateBlock>();
    const auto tap = [&](int kind) {
        Palette::SelectMode = kind;
        tile.OnClick();
    };
    const struct {
        int chosen, kind, plates;
        const char *plate, *front;
    } taps[] = {{1, 1, 1, "block_6_1", ""}, {2, 2, 1, "block_6_2", ""}, {2, 0, 0, "", ""}, {0, 0, 0, "", ""},
                {8, 8, 1, "block_6_2", "block_12_1"}, {23, 23, 0, "", ""}, {15, 15, 0, "", "block_27_1"}};
    for (const auto& one : taps) {
        tap(one.chosen);
        EXPECT_EQ(tile.blockmode, one.kind);
        EXPECT_EQ(CreateBlock::clearPanelNum, one.plates);
        EXPECT_EQ(CreateBlock::clearBlockNum, one.kind == 23);
        for (const auto& [sprite, name] : {std::pair(tile.plateSprite, one.plate), {tile.flontSprite, one.front}}) {
            EXPECT_EQ(sprite->object().active() ? sprite->spriteName() : "", name) << one.chosen;
        }
    }
    EXPECT_EQ(tile.flontSprite->object().localEulerAngles().z, 90);
    for (int kind = 0; kind < CreateBlock::KindTotal; kind++) {
        EXPECT_EQ(CreateBlock::KindOf(CreateBlock::ModeString(kind)), kind);
    }
}
