#include "Board.h"

#include "engine/Game.h"
#include "engine/Text.h"

#include <map>

namespace {
const std::map<std::string, std::string> kLetters{{".", " "}, {"P", "1"}, {"H", "3"}, {"L", "6"}};

BlockManager& Open(const std::vector<std::string>& rows, int colors) {
    std::string blocks((11 - rows.size()) * 9, 'g');
    for (const std::string& row : rows) {
        for (const std::string& letter : Letters(row)) {
            auto other = kLetters.find(letter);
            blocks += other != kLetters.end() ? other->second : letter >= "0" && letter <= "9" ? "0" : letter;
        }
    }
    return BlockPlayer::Open(blocks, colors);
}
}

Board::Board(std::vector<std::string> rows, int colors) : manager(Open(rows, colors)), top(11 - int(rows.size())) {
    for (int y = 0; y < int(rows.size()); y++) {
        auto letters = Letters(rows[std::size_t(y)]);
        for (int x = 0; x < 9; x++) {
            if (letters[std::size_t(x)] >= "0" && letters[std::size_t(x)] <= "9") {
                At(x, y).ChangeBlockColor(letters[std::size_t(x)][0] - '0');
            }
        }
    }
    manager.InitHint();
}

void Board::Wave(int count) {
    Driver::WaitUntil([&] { return manager.comboCount >= count; }, "a wave of releases");
}

std::vector<std::string> Board::rows() {
    std::vector<std::string> all;
    for (int y = top; y < manager.blockTotalY; y++) {
        std::string& row = all.emplace_back();
        for (int x = 0; x < manager.blockTotalX; x++) {
            const Block& block = *manager.GetBlock(x, y);
            row += block.type == BlockType::Normal  ? char('0' + block.blockColor)
                   : block.type == BlockType::Wall  ? 'g'
                   : block.type == BlockType::Empty ? '.'
                                               : '?';
        }
    }
    return all;
}
