// What is seen when something happens on the board, and that it rests afterwards.
// SHOTS=folder ./test 'Effects*' keeps pictures of each of them.
#include "Board.h"

#include "engine/Sprite.h"
#include "puzzle/BlockEffects.h"
#include "puzzle/Effect.h"

namespace {
const std::vector<std::string> kRows{"113412341", "341234123", "123412341", "341234123", "123412341",
                                     "341234123", "123412341", "341234123", "123412341"};

template <class Effect> std::vector<Link<Effect>> Seen() { return World::FindComponents<Effect>(); }
}

TEST(Effects, AppearWhereTheBlockIsWithItsPictureAndGo) {
    struct Case {
        const char* name;
        void (*create)(BlockManager&, Block&);
        int seen, gone;                                // steps: there, and free again
        bool picture = true;
    } cases[] = {
        {"release", [](BlockManager&, Block& block) { ReleaseEffect::Create(block); }, 9, 121},
        {"damage", [](BlockManager& board, Block& block) { board.damageEffect->Create(block); }, 9, 121},
        {"change", [](BlockManager&, Block& block) {
             block.changeType = BlockType::Normal;
             TypeChangeEffect::Create(block);
         }, 15, 61},
        {"row", [](BlockManager& board, Block& block) { board.lineXReleaseEffect->Create(block); }, 19, 241, false},
        {"column", [](BlockManager& board, Block& block) { board.lineYReleaseEffect->Create(block); }, 19, 241, false},
        {"square", [](BlockManager& board, Block& block) { board.nineReleaseEffect->Create(block); }, 23, 91},
        {"rainbow", [](BlockManager& board, Block& block) { board.rainbowBlockEffect->Create(block); }, 39, 261},
        {"time bomb", [](BlockManager& board, Block& block) {
             board.timeBombBlockEffect->Create(block, block);
             board.timeBombBlockEffect->CreateRestTouch(block);
         }, 39, 261},
        {"enemy", [](BlockManager&, Block& block) { EnemyExplosion::Create(block); }, 100, 901},
    };
    Board board(kRows);
    board.Rest();
    for (const Case& one : cases) {
        SCOPED_TRACE(one.name);
        Block& block = board.At(4, 4);
        one.create(board.manager, block);
        auto effects = Seen<BlockEffect>();
        ASSERT_GE(effects.size(), 1u);
        BlockEffect& effect = *effects.front();
        EXPECT_EQ(effect.object().position(), block.object().position());
        if (one.picture) {
            EXPECT_EQ(effect.sprite->spriteName(), block.sprite->spriteName());
        }
        board.Watch(one.name, one.seen, 2);
        EXPECT_GE(effect.sprite->alpha(), 0.9f);
        Steps(one.gone - one.seen - 3);
        EXPECT_EQ(Seen<BlockEffect>().size(), effects.size());
        Steps(4);
        EXPECT_TRUE(Seen<BlockEffect>().empty());
    }
}

TEST(Effects, AreUsedAgain) {
    Board board(kRows);
    Steps(BlockEffectManager::CreateCount + 1);        // all copies are there
    auto count = [] { return World::FindComponents<BlockEffect>(true).size(); };
    const std::size_t before = count();
    for (int turn = 0; turn < 3; turn++) {
        board.manager.EachRow([](Block& block) { ReleaseEffect::Create(block); });
        EXPECT_EQ(Seen<ReleaseEffect>().size(), 99u);
        Steps(125);
    }
    EXPECT_EQ(count(), before);
}

TEST(Effects, WordsFollowTheReleases) {
    Board board(kRows);
    auto& words = Get<Effect>("Combo");
    words.effectLevel = {{2, "combo_1"}, {5, "combo_2"}, {10, "combo_3"}};
    struct {
        int combo;
        const char* picture;
    } cases[] = {{1, ""}, {2, "combo_1"}, {4, "combo_1"}, {5, "combo_2"}, {12, "combo_2"}};
    for (auto [combo, picture] : cases) {
        words.sprite->alpha(0);
        words.TweenEffect(combo);
        EXPECT_EQ(words.sprite->alpha() > 0 ? words.sprite->spriteName() : "", picture) << combo;
        board.Watch("words " + std::to_string(combo), 75, 6);
        EXPECT_EQ(words.sprite->alpha(), 0);
    }
}
