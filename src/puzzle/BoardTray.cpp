/*
 * Lays a backing under the board from stretched copies of template sprites, and makes it bounce.
 * Build takes the object's children as templates, has Lay copy them for each run of cells, and
 * hides them at the end. It also places the guest and decides whether the sleeper shows, which
 * Jolt then respects.
 */
#include "puzzle/BoardTray.h"

#include "engine/Sprite.h"
#include "engine/Tween.h"
#include "puzzle/BlockManager.h"

COMPONENT(BoardTray)

namespace {
constexpr float kRoom = 66;                            // from the sleeper to the middle of the lowest row
}

void BoardTray::Build(const BlockManager& board) {
    for (SceneObject* layer : object().children()) {
        layers.emplace_back(layer);
    }
    auto cell = [&](int x, int y) {
        const Block* block = board.GetBlock(x, y);
        return block && block->attribute().backgroundUse;
    };
    int top = -1, bottom = 0;
    for (int y = 0; y < board.blockTotalY; y++) {
        for (int x = 0; x < board.blockTotalX; x++) {
            int columns = 0, rows = 0;
            // Counts only from the first cell of a run: in a row of two cells, a gap and three
            // cells, x 0 gives 2 and x 3 gives 3.
            while (!cell(x - 1, y) && cell(x + columns, y)) {
                columns++;
            }
            while (!cell(x, y - 1) && cell(x, y + rows)) {
                rows++;
            }
            if (columns > 0) {
                bottom = y;
                Lay(board, x, y, columns, 1);
                // Later runs in the topmost filled row overwrite earlier ones, so the guest ends
                // on its last cell.
                if (guest && (y == top || top < 0)) {
                    top = y;
                    guest->localPosition(board.CellPosition(x + columns - 1, y) + Vec3(0, board.blockOffsetY / 2, 0));
                }
            }
            if (rows > 0) {
                Lay(board, x, y, 1, rows);
            }
        }
    }
    for (const auto& layer : layers) {
        layer->active(false);
    }
    if (sleeper) {
        sleeper->active(board.CellPosition(0, bottom).y > sleeper->position().y + kRoom);
    }
}

void BoardTray::Jolt() {
    SceneObject& board = *object().parent();
    if (guest && !Tween::IsRunning(guest)) {       // a movement begins where things rest
        Tween::MoveFrom(board, board.localPosition() - Vec3(0, 8, 0), {.duration = 0.4f, .curve = Curve::OutBounce});
        if (sleeper && sleeper->active()) {
            Tween::ScaleFrom(sleeper, {1.1f, 0.8f}, {.duration = 0.9f, .curve = Curve::OutBounce});
        }
        Tween::ScaleFrom(guest, {1.25f, 0.2f}, {.duration = 0.9f, .curve = Curve::OutBounce});
    }
}

void BoardTray::Lay(const BlockManager& board, int x, int y, int columns, int rows) {
    // Halfway between the first and last cell: three columns from x 2 centre on 3.
    Vec3 middle = (board.CellPosition(x, y) + board.CellPosition(x + columns - 1, y + rows - 1)) * 0.5f;
    for (const auto& layer : layers) {
        SceneObject& piece = layer->Copy();
        piece.localPosition(layer->localPosition() + middle);
        Sprite& sprite = *piece.GetComponent<Sprite>();
        // The template's own width stays as a margin around the cells.
        sprite.width(sprite.width() + int(board.blockOffsetX) * columns);
        sprite.height(sprite.height() + int(board.blockOffsetY) * rows);
    }
}
