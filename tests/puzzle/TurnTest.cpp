// What happens once the board is still again, and who is told of a move.
#include "Board.h"

#include "data/SaveData.h"
#include "engine/Sprite.h"

namespace {
class Listener : public Component {
public:
    int moves = 0, judges = 0, turns = 0, taken = 0;
    void Move() { moves++; }
    void Judge() { judges++; }
    void Turn() { turns++; }
    void Taken(std::string count) { taken += std::stoi(count); }
    FIELDS(Listener)
    CALLS(Listener, Move, Judge, Turn, Taken)
};
COMPONENT(Listener)
}

TEST(Turn, StagePlayHearsOfEachMoveAndOfItsEnd) {
    Board board({"123412341", "341200123", "123041!34"});
    auto& heard = SceneObject::Create("Listener").AddComponent<Listener>();
    BlockManager& manager = board.manager;
    manager.swapSuccessCallMethodList.Add(&heard.object(), "Move");
    manager.comboFinishCallMethodList.Add(&heard.object(), "Turn");
    manager.restTouchTimeBombCallMethodList.Add(&heard.object(), "Taken");
    board.Drag({0, 0}, {1, 0});
    board.Rest();
    EXPECT_EQ(heard.moves, 0);
    EXPECT_EQ(heard.turns, 0);

    // The bomb counts three turns, takes a move and is gone.
    auto bombs = [&] {
        int count = 0;
        manager.EachRow([&](const Block& block) { count += block.attribute().restTouchTimeBombFlag; });
        return count;
    };
    Block& bomb = board.At(6, 2);
    EXPECT_LT(bomb.hideSprite->width(), bomb.sprite->width()) << "the number hides its colour";
    for (int turn = 1; turn <= 3 && bombs() > 0; turn++) {
        EXPECT_EQ(heard.taken, 0);
        BlockPlayer::Move(manager);
        board.Rest();
        EXPECT_EQ(heard.moves, turn);
        EXPECT_GE(heard.turns, turn);
    }
    EXPECT_EQ(bombs(), 0);
    EXPECT_EQ(heard.taken, 1);
}

TEST(Turn, BoostersLieOnTheNextBoardAndArePaid) {
    LoadScene("Start");
    SaveData::Data& data = SaveData::instance->data;
    data.bombPoint = 1;
    data.movePlus = 0;
    BlockManager::startCreateBlocks = {BlockType::Bomb, BlockType::AddTime};
    Board board({"123412341", "341200123", "123041234"});
    int bombs = 0;
    board.manager.EachRow([&](const Block& block) { bombs += block.type() == BlockType::Bomb; });
    EXPECT_EQ(bombs, 1);
    EXPECT_EQ(data.bombPoint, 0);
    EXPECT_EQ(data.movePlus, 0) << "never below";
    EXPECT_EQ(data.itemUseTotal, 2);
    EXPECT_TRUE(BlockManager::startCreateBlocks.empty());
}
