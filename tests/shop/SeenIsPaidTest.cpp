// What is seen is what is paid, wherever one taps: somebody tries every button that can be reached.
#include "social/Neighbourhood.h"

#include "app/OpenWindows.h"
#include "app/SceneManager2.h"
#include "app/UnderWay.h"
#include "engine/Button.h"
#include "engine/Collider.h"
#include "engine/Input.h"
#include "engine/Label.h"
#include "engine/Request.h"
#include "engine/Screen.h"
#include "net/DiamondShop.h"
#include "shop/SaleManager.h"

#include <set>

namespace {
PlayerRecord& Player() { return SaveData::instance->data; }

struct Purse {
    int coins = Player().coinNum, diamonds = Player().diamondPoint, hearts = Player().chancePoint;
    int PaidSince(const Purse& before) const { return std::max({before.coins - coins, before.diamonds - diamonds, before.hearts - hearts, 0}); }
};

// All numbers that stand on the screen, "x1,200" as 1200. A single heart has none.
std::set<int> Numbers() {
    std::set<int> numbers{0, 1};
    for (const Link<Label>& label : World::FindComponents<Label>()) {
        std::string digits;
        for (const char letter : label->text() + " ") {
            if (letter >= '0' && letter <= '9') {
                digits += letter;
            } else if (letter != ',' && !digits.empty()) {
                numbers.insert(std::atoi(std::exchange(digits, "").c_str()));
            }
        }
    }
    return numbers;
}

void Settle() {
    constexpr int patience = 240;
    const auto goesOn = [] { return Request::running() > 0 || SceneManager2::instance->isChanging() || MessageWindow::AnyMoves() || UnderWay::Any(); };
    Steps(10);
    for (int i = 0; i < patience && goesOn(); i++) {
        Steps(1);
    }
}
void TapQuickly(Vec2 at) {
    Input::TouchDown(0, at);
    Steps(2);
    Input::TouchUp(0, at);
    Steps(1);
}

// Where a finger can come down: on a button, and with `under` also on each place of it below which another one lies.
struct Place {
    Vec2 at;
    std::string name;
    bool back;
};
std::vector<Place> Places(bool under) {
    const auto nameOf = [](const SceneObject& button) {                        // with what its window offers; rows of a list are one and the same
        const auto window = button.GetComponentAbove<MessageWindow>();
        std::string name = button.Path() + (window && window->titleLabel ? " " + window->titleLabel->text() : "");
        std::erase_if(name, [](char letter) { return letter >= '0' && letter <= '9'; });
        return name;
    };
    std::vector<Place> places;
    for (const Link<Button>& button : World::FindComponents<Button>()) {
        const auto area = button->GetComponent<Collider>();
        const Vec2 at = area ? Picking::ToScreen(button->object(), area->center) : Vec2(-1, -1);
        const Collider* top = Screen::visible().Contains(at) ? Picking::At(at) : nullptr;
        const Button* first = top ? top->GetComponent<Button>() : nullptr;
        if (first && (under || first == button.get()) && first->object().Path().find("Quit") == std::string::npos) {
            places.push_back({at, nameOf(first->object()) + (first == button.get() ? "" : " over " + nameOf(button->object())), first->back});
        }
    }
    return places;
}

// Tries each place once: what leads on before what leads back. From wherever that ends, the next round begins in the scene again.
template <class Try> int VisitAll(const std::vector<std::string>& scenes, bool under, Try tap) {
    std::set<std::string> done;
    const auto next = [&]() -> std::optional<Place> {
        constexpr int windows = 10;                            // at most, one over the other
        for (int i = 0; i < windows; i++) {
            std::vector<Place> places = Places(under);
            std::erase_if(places, [&](const Place& place) { return done.contains(place.name); });
            if (!places.empty()) {
                return *std::ranges::min_element(places, {}, &Place::back);
            }
            if (!OpenWindows::Any()) {
                break;
            }
            Press(Key::Back);
            Settle();
        }
        return {};
    };
    for (const std::string& scene : scenes) {
        for (std::size_t before = done.size() + 1; before != done.size();) {
            before = done.size();
            SceneManager2::To(scene);
            Settle();
            while (const std::optional<Place> place = next()) {
                SCOPED_TRACE(World::activeScene() + ": " + place->name);
                done.insert(place->name);
                Player().coinNum = Player().diamondPoint = 100000;
                Player().chancePoint = 5;
                Player().rainbowPoint = Player().bombPoint = Player().crossPoint = 9;          // else "Play" pays for all that was chosen
                tap(place->at);
                Settle();
            }
        }
    }
    return int(done.size());
}

struct SeenIsPaid : testing::Test {
    Neighbourhood home;
    SeenIsPaid() {
        Trials::Stars(12, 3);
        Player().tutorial = 30;                                // who knows the home sees the offers
        Player().challengeStageId = 3;
    }
};
}

// Whatever arrives between reading and tapping: all prices become others, and there is another offer.
TEST_F(SeenIsPaid, WhateverArrivesMeanwhile) {
    const std::pair<int, const char*> prices[] = {{124, "priceJp"}, {133, "volume"}, {134, "volume"}, {135, "volume"}, {138, "volume"}, {141, "descriptionJp"},
                                                  {143, "volume"},  {144, "volume"}, {145, "volume"}, {146, "volume"}};
    const auto ask = [&](const char* path) { return served::Reply(home.server, path, {{"device_id", Global::deviceId}}); };
    const served::Json usual = ask("/user/loadProductInfo"), offers = ask("/user/loadMstSale2");
    int more = 0, paid = 0;
    const auto arrive = [&] {
        more = more == 7 ? 107 : 7;
        served::Json settings = usual, sales = offers;
        for (const auto& [id, slot] : prices) {
            settings["othersList"].push_back({{"id", id}, {slot, more + id}});
        }
        for (auto& pack : settings["coinList"]) {
            pack["priceJp"] = pack["priceJp"].get<int>() + more;
        }
        for (auto& offer : sales["mstSaleList"]) {
            offer["after"] = offer["after"].get<int>() + more;
        }
        home.server.Answer("/user/loadProductInfo", settings.dump());
        home.server.Answer("/user/loadMstSale2", sales.dump());
        DiamondShop::LoadProductInfo();
        if (const auto sale = World::FindComponent<SaleManager>()) {
            sale->LoadMstSaleList();
        }
        WaitUntil([] { return Request::running() == 0; }, "the other prices");
        Steps(3);
    };
    const int places = VisitAll({"Cage", "StageSelect000", "Stage"}, false, [&](Vec2 at) {
        const std::set<int> numbers = Numbers();
        const Purse before;
        arrive();
        TapQuickly(at);
        const int price = Purse().PaidSince(before);
        EXPECT_TRUE(numbers.contains(price)) << price << " were paid, and stood nowhere";
        paid += price > 1;
    });
    EXPECT_GT(places, 100);
    EXPECT_GT(paid, 5);
}

// The second tap of a double one pays for nothing that has come since the first.
TEST_F(SeenIsPaid, ByWhoTapsTwice) {
    const int places = VisitAll({"Stage", "Cage", "StageSelect000"}, true, [&](Vec2 at) {
        const auto what = [&] {
            const Link<Collider> top = Picking::At(at);
            std::string text;
            for (const Link<Label>& label : top ? top->object().GetComponentsBelow<Label>() : std::vector<Link<Label>>()) {
                text += label->text() + "\n";
            }
            return std::pair(top.get(), text);
        };
        const auto read = what();
        TapQuickly(at);
        Steps(3);
        const bool same = what() == read;
        const Purse between;
        TapQuickly(at);
        EXPECT_TRUE(same || Purse().PaidSince(between) == 0) << Purse().PaidSince(between) << " were paid unread";
    });
    EXPECT_GT(places, 150);
}
