// What rewards look like and are called.
#include "Game.h"
#include "data/SaveData.h"
#include "engine/Sprite.h"
#include "shop/BuyDiamondWindow.h"

using enum RewardCategory;

TEST(RewardNames, AndPicturesFollowTheirCategory) {
    LoadScene("Start");
    Sprite& sprite = SceneObject::Create("Icon").AddComponent<Sprite>();
    const struct {
        RewardCategory category;
        int id;
        std::string picture, name;
        bool hide = false;
    } cases[] = {
        {Coin, 0, "coin", "Coins"},
        {Cat, 3, "chara_3_1", SaveData::instance->GetMstCat(3)->GetName(LocalizationCustom::LocalizeType::Normal)},
        {Cat, 9999, "", ""},
        {Building, 4, "building_4", SaveData::instance->GetMstBuilding(4)->GetName(LocalizationCustom::LocalizeType::Normal)},
        {Food, 22, "type_food_22", SaveData::instance->GetMstItemName(22)},            // an id
        {Recipe, 2, "pict_3", SaveData::instance->GetMstItemName(22)},                 // the second dish
        {FeatherToy, 2, "feather_toy_2", LocalizationCustom::Get("toy2")},
        {Collection, 4, "c_1_4", ""},
        {Collection, 5, "c_2_1", ""},
        {Collection, 5, "c_roulette_icon", "", true},
        {CoinPack2, 0, "shop_icon_coin_2", "Coin Pack 2 (x10,500)"},
        {Slow, 0, "", ""},
        {Wheel, 3, "shop_icon_wheel_3_1", ""},
        {Post, 999, "", ""},
    };
    for (const auto& [category, id, picture, name, hide] : cases) {
        SCOPED_TRACE(ToText(category));
        EXPECT_EQ(BuyDiamondWindow::SetSpriteName(sprite, category, id, hide), picture);
        EXPECT_EQ(sprite.hasPicture(), !picture.empty());
        EXPECT_EQ(BuyDiamondWindow::GetItemNameCity(category, id), name);
    }
    BuyDiamondWindow::SetSpriteName(sprite, Cat, 3, true);
    EXPECT_EQ(sprite.color(), Color(0, 0, 0));
    BuyDiamondWindow::SetSpriteName(sprite, Coin, 0);                                  // a tile that is used again
    EXPECT_EQ(sprite.color(), Color(1, 1, 1));
}
