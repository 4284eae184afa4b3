#include "net/UserExtras.h"

#include "data/SaveData.h"
#include "engine/Numbers.h"
#include "net/Deal.h"

#include <algorithm>

using Category = ORMAccess::CategoryType;
using Mode = StageWorld;

namespace {
constexpr const char* kFields[] = {"loginTotal", "collectionNum", "headDress", "clothesDress", "faceDress", "acceptedNotices", "eventMachine"};

constexpr const char* kDeals = "openDeals";      // what was paid for and hasn't arrived comes along

constexpr Category kCategories[] = {
    Category::Shop, Category::Order, Category::RequestItem, Category::Slide, Category::Swing, Category::Head,
    Category::Clothes, Category::Face, Category::Fruit, Category::Vegetables, Category::RecipeFood, Category::BabyroomBuilding};

constexpr int kModes[] = {int(Mode::Saturday_Sunday), int(Mode::Monday), int(Mode::Tuesday), int(Mode::Wednesday),
                          int(Mode::Thursday), int(Mode::Friday), 100};                 // 100: stages that players made

const RecordField* Field(std::string_view name) {
    const auto fields = RecordFields();
    const auto found = std::ranges::find(fields, name, &RecordField::name);
    return std::ranges::find(kFields, name) == std::end(kFields) || found == fields.end() ? nullptr : &*found;
}
}

UserExtras UserExtras::OfPlayer() {
    SaveData& save = *SaveData::instance;
    UserExtras extras;
    for (const char* name : kFields) {
        const RecordField* field = Field(name);
        extras.record[name] = field->isText() ? field->StoredText(save.data) : NumberText(field->Number(save.data));
    }
    extras.record[kDeals] = DealBase::Open();
    extras.record["userItems"] = save.JoinUserItems();
    extras.record["extensionFloor"] = save.data.extensionFloor;
    extras.record["userAchieve"] = save.JoinNormalStageStars();
    extras.record["userEvent"] = save.JoinEventStageStars();
    extras.record["userDifficult"] = save.JoinDifficultStageStars();
    for (const CatRow& cat : save.oRMAccess->List<CatRow>()) {
        if (cat.coupleRest > 0 || cat.skillRest > 0) {
            extras.rests.push_back({cat.id, cat.identityNo, cat.coupleRest, cat.skillRest});
        }
    }
    for (const Category category : kCategories) {
        std::ranges::copy(save.oRMAccess->GetDataItemList(category), std::back_inserter(extras.items));
    }
    for (const int mode : kModes) {
        std::ranges::copy(save.oRMAccess->GetStageList(mode), std::back_inserter(extras.stages));
    }
    return extras;
}

UserExtras UserExtras::Read(const std::string& text) {
    UserExtras extras;
    if (!text.empty()) {
        FromJson(Json::Parse(text), extras);
    }
    return extras;
}

void UserExtras::Write() const {
    SaveData& save = *SaveData::instance;
    const auto deals = record.find(kDeals);
    DealBase::Join(deals == record.end() ? "" : deals->second);          // an older game sent none: its purse still has what they cost
    for (const auto& [name, text] : record) {
        const RecordField* field = Field(name);
        if (field && field->isText()) {
            field->StoredText(save.data, text);
        } else if (const auto number = field ? ReadInt(text) : std::nullopt) {
            field->Number(save.data, *number);
        }
    }
    for (const Category category : kCategories) {
        std::vector<Tbl_User_Item> rows;
        std::ranges::copy_if(items, std::back_inserter(rows),
                             [category](const Tbl_User_Item& row) { return row.category_id == int(category); });
        if (!rows.empty()) {
            save.oRMAccess->DeleteUserItem(category);
            save.oRMAccess->InsertNewOrder(rows);
        }
    }
    for (const Rest& rest : rests) {
        if (auto cat = save.oRMAccess->Find<CatRow>(rest.id, rest.identityNo)) {
            cat->coupleRest = rest.couple;
            cat->skillRest = rest.skill;
            save.oRMAccess->UpdateUserItem(ToUserItem(*cat));
        }
    }
    for (const Tbl_Stage& stage : stages) {
        if (std::ranges::find(kModes, stage.Game_Mode) != std::end(kModes)) {
            save.oRMAccess->UpdateStage(stage.Game_Mode, stage.Stage_Id, stage.Stage_Data);
        }
    }
}
