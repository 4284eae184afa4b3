// Small boards for tests. A digit is an ordinary block of that colour, "." a hole, P a block on a plate, H a crate, L a
// locked block; everything else is what it means in a stage's board, on a block of colour 0. Above the rows are walls.
#pragma once

#include "Game.h"
#include "play/Score.h"
#include "puzzle/BlockPlayer.h"

#include <string>
#include <vector>

struct Cell {
    int x, y;
};

class Board {
public:
    Board(std::vector<std::string> rows, int colors = 5);
    Block& At(int x, int y) { return *manager.GetBlock(x, top + y); }          // y counts from the first row given
    Block& At(Cell cell) { return At(cell.x, cell.y); }
    void Drag(Cell from, Cell to) { BlockPlayer::Drag(At(from), At(to)); }
    void Wave(int count = 1);                          // until so many waves of releases have ended
    void Rest() { BlockPlayer::Rest(manager); }
    // Plays on for so many steps. SHOTS=folder keeps a sheet of pictures of what is seen meanwhile.
    void Watch(const std::string& name, int steps, int every = 3);
    int score() { return Driver::Get<Score>("Score").currentValue; }
    std::vector<std::string> rows();                   // digits, holes and walls; "?" is anything else

    BlockManager& manager;

private:
    int top;
};
