#include "Board.h"

#include "engine/Game.h"
#include "engine/Image.h"
#include "engine/Screen.h"
#include "engine/Text.h"

#include <algorithm>
#include <cstdlib>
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
            } else if (At(x, y).type() == BlockType::Normal && !kLetters.contains(letters[std::size_t(x)])) {
                At(x, y).ChangeBlockColor(0);
            }
        }
    }
    manager.InitHint();
}

void Board::Wave(int count) {
    Driver::WaitUntil([&] { return manager.comboCount >= count; }, "a wave of releases");
}

void Board::Watch(const std::string& name, int steps, int every) {
    const char* folder = std::getenv("SHOTS");
    constexpr int kWidth = 320, kHeight = 440, kInARow = 6;
    Image sheet(kWidth * kInARow, folder ? (steps / every + kInARow) / kInARow * kHeight : 0);
    for (int step = 0; step <= steps; step++) {
        if (folder && step % every == 0) {
            Image shot = Screen::Capture({0, 80, 480, 660}, kWidth, kHeight);
            int x = step / every % kInARow * kWidth, y = step / every / kInARow * kHeight;
            for (int row = 0; row < kHeight; row++) {
                std::copy_n(shot.At(0, row), kWidth * 4, &sheet.pixels[std::size_t((y + row) * sheet.width + x) * 4]);
            }
        }
        Game::Step();
    }
    if (folder) {
        sheet.SavePng(std::string(folder) + "/" + name + ".png");
    }
}

std::vector<std::string> Board::rows() {
    std::vector<std::string> all;
    for (int y = top; y < manager.blockTotalY; y++) {
        std::string& row = all.emplace_back();
        for (int x = 0; x < manager.blockTotalX; x++) {
            const Block& block = *manager.GetBlock(x, y);
            row += block.type() == BlockType::Normal  ? char('0' + block.blockColor)
                   : block.type() == BlockType::Wall  ? 'g'
                   : block.type() == BlockType::Empty ? '.'
                                               : '?';
        }
    }
    return all;
}
