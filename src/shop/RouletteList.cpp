#include "shop/RouletteList.h"

#include "shop/WeightedDraw.h"

#include <map>
#include <numeric>

namespace {
using enum RewardCategory;

struct Row {
    int id, gacha, group, weight;
    RewardCategory category;
    std::vector<std::pair<int, int>> pieces;     // the item and its weight
    int volume = -1, rare = 1;
};
std::vector<std::pair<int, int>> Each(int first, int last) {
    std::vector<std::pair<int, int>> pieces;
    for (int item = first; item <= last; item++) {
        pieces.push_back({item, 1});
    }
    return pieces;
}
const std::vector<std::pair<int, int>> kOne{{-1, 0}};

std::vector<RouletteList> List(const std::vector<Row>& rows) {
    std::vector<RouletteList> list;
    for (const Row& row : rows) {
        for (const auto& [item, weight] : row.pieces) {
            const bool dress = row.category == DressUpGacha;           // its kind stands for the volume
            list.push_back({row.id, row.gacha, row.group, weight, row.weight, int(row.category), dress ? row.volume : item, dress ? item : row.volume, row.rare});
        }
    }
    return list;
}
int Whole(const std::vector<int>& weights) {
    return std::accumulate(weights.begin(), weights.end(), 0, [](int sum, int weight) { return sum + std::max(weight, 0); });
}
int Share(const std::vector<int>& weights, std::size_t at, int of) {
    const int whole = Whole(weights);
    return whole > 0 ? int(std::int64_t(of) * std::max(weights[at], 0) / whole) : of;
}
}

const std::vector<RouletteList>& PrizeGroups::Capsules() {
    static const std::vector<RouletteList> list = [] {
        std::vector<Row> rows{
            {1, 1, 0, 300, Coin, kOne},
            {2, 1, 1, 10, Collection, {{5, 30}, {6, 25}, {7, 15}, {8, 10}, {21, 10}, {22, 10}}, 0, 2},
            {6, 1, 2, 0, Coin, kOne, 100},
            {7, 1, 3, 20, Collection, {{15, 15}, {16, 10}, {17, 10}, {18, 10}, {14, 35}, {23, 10}, {24, 10}}, 0, 2},
            {12, 1, 4, 0, Coin, kOne, 300},
            {13, 1, 5, 14, Collection, {{19, 20}, {25, 20}, {26, 20}, {27, 20}, {28, 20}}, 0, 2},
            {14, 1, 6, 0, LifeUp, kOne, 3},
            {15, 1, 7, 10, Collection, {{20, 20}, {29, 20}, {30, 20}, {31, 20}, {32, 20}}, 0, 2},
            {16, 1, 8, 0, Diamond, kOne, 1},
            {17, 1, -1, 0, Diamond, kOne, 1}, {18, 1, -3, 0, Diamond, kOne, 1}, {19, 1, -5, 0, Diamond, kOne, 2}, {20, 1, -7, 0, Diamond, kOne, 2},
            {33, 1, 9, 1, Cat, {{38, 1}}, 0, 4},
            {34, 1, -9, 1, Diamond, kOne, 10},
            {35, 1, 10, 0, Coin, kOne, 200},
            {36, 1, 11, 20, Collection, Each(1, 4), 0, 2},
            {40, 1, 12, 15, Collection, {{9, 30}, {10, 25}, {11, 15}, {12, 10}, {13, 5}}, 0, 2},
            {45, 2, 0, 15, Diamond, kOne},
            {101, 101, 0, 100, Coin, kOne}, {102, 102, 0, 300, Coin, kOne}, {103, 103, 0, 500, Coin, kOne},
            {104, 101, 1, 10, Coin, kOne, 300}, {105, 101, 1, 10, Diamond, kOne, 3}, {106, 102, 1, 10, Coin, kOne, 500},
            {107, 102, 1, 10, Diamond, kOne, 4}, {108, 103, 1, 10, Coin, kOne, 700}, {109, 103, 1, 10, Diamond, kOne, 5},
            {150, 101, 1, 10, LifeUp, kOne, 1}, {151, 102, 1, 10, LifeUp, kOne, 2}, {152, 103, 1, 10, LifeUp, kOne, 3},
            {153, 101, 1, 10, LifeUp, kOne, 2}, {154, 101, 1, 10, LifeUp, kOne, 3}, {155, 102, 1, 10, LifeUp, kOne, 3},
            {156, 102, 1, 10, LifeUp, kOne, 4}, {157, 103, 1, 10, LifeUp, kOne, 4}, {158, 103, 1, 10, LifeUp, kOne, 5},
            {159, 3, 0, 15, Diamond, kOne},
            {160, 3, 1, 33, DressUpGacha, Each(1, 15), 0, 3}, {175, 3, 2, 33, DressUpGacha, Each(1, 15), 1, 4}, {190, 3, 3, 33, DressUpGacha, Each(1, 15), 2, 2},
            {205, 1, 13, 10, Collection, Each(33, 44), 0, 2},
            {217, 3, 4, 1, Cat, {{50, 1}}, 0, 4}};
        constexpr int ofAKind = 10, rarity[] = {3, 4, 2};
        for (int i = 0; i < 3 * ofAKind; i++) {  // after a share: each thing to wear for itself
            rows.push_back({46 + i, WheelShare, 1 + i, 10, DressUpGacha, {{1 + i % ofAKind, 1}}, i / ofAKind, rarity[i / ofAKind]});
        }
        return List(rows);
    }();
    return list;
}

const std::vector<RouletteList>& PrizeGroups::CollectionWheel() {
    static const std::vector<RouletteList> list = List({
        {0, 1, 0, 300, Coin, kOne},
        {1, 1, 1, 5, Collection, {{5, 30}, {6, 25}, {7, 15}, {8, 10}, {21, 10}, {22, 10}}, 0},
        {5, 1, 2, 45, Coin, kOne, 150},
        {6, 1, 3, 5, Collection, {{15, 15}, {16, 10}, {17, 10}, {18, 10}, {14, 35}, {23, 10}, {24, 10}}, 0},
        {11, 1, 4, 15, Coin, kOne, 300},
        {12, 1, 5, 1, Collection, {{19, 20}, {25, 20}, {26, 20}, {27, 20}, {28, 20}}, 0},
        {13, 1, 6, 20, LifeUp, kOne, 3},
        {14, 1, 7, 1, Collection, {{20, 20}, {29, 20}, {30, 20}, {31, 20}, {32, 20}}, 0},
        {15, 1, 8, 8, Diamond, kOne, 1},
        {16, 1, -1, 5, Diamond, kOne, 1}, {17, 1, -3, 5, Diamond, kOne, 1}, {18, 1, -5, 1, Diamond, kOne, 2}, {19, 1, -7, 1, Diamond, kOne, 2}});
    return list;
}

const RouletteList* PrizeGroups::Price(const std::vector<RouletteList>& list, int gacha) {
    const auto found = std::ranges::find_if(list, [gacha](const RouletteList& row) { return row.gacca_id == gacha && row.piece_id == 0; });
    return found == list.end() ? nullptr : &*found;
}

PrizeGroups::PrizeGroups(const std::vector<RouletteList>& list, int gacha, LeftOut leftOut) {
    std::map<int, Group> found, instead;
    for (const RouletteList& row : list) {
        if (row.gacca_id == gacha && row.piece_id != 0 && !leftOut(row)) {
            (row.piece_id > 0 ? found[row.piece_id] : instead[-row.piece_id]).rows.push_back(row);
        }
    }
    for (auto& [number, group] : instead) {
        group.rows.resize(1);
        found.emplace(number, group);
    }
    for (auto& [number, group] : found) {
        groups.push_back(std::move(group));
    }
}

std::optional<PrizeGroups::Drawn> PrizeGroups::Draw() const {
    if (groups.empty()) {
        return {};
    }
    std::vector<int> weights, pieces;
    for (const Group& group : groups) {
        weights.push_back(group.weight());
    }
    const auto group = std::size_t(std::max(WeightedDraw(weights), 0));
    for (const RouletteList& row : groups[group].rows) {
        pieces.push_back(row.piece_weight);
    }
    const auto piece = std::size_t(std::max(WeightedDraw(pieces), 0));
    return Drawn{group, piece, Share(pieces, piece, Share(weights, group, 1000))};
}
