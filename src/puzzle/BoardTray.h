// The tray under the board. It has the board's form: its pieces lie under each row and each column of cells between
// walls. The children are its layers, each as much larger than the cells as it is without any.
#pragma once

#include "engine/Component.h"

class BlockManager;

class BoardTray : public Component {
public:
    void Build(const BlockManager& board);
    void Jolt();                                       // when a lot bursts at once: the guest ducks

    Link<SceneObject> guest;                           // looks over the upper edge, at its right end
    Link<SceneObject> sleeper;                         // on the rug, where a board leaves room for it

    FIELDS(BoardTray, guest, sleeper)

private:
    void Lay(const BlockManager& board, int x, int y, int columns, int rows);
    std::vector<Link<SceneObject>> layers;
};
