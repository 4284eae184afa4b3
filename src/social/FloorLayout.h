// A floor of somebody's home, written down and read again: "item_x_y_mirrored", joined by ",". Places are those in the home.
// For interiors, x is the floor (0: the walls) and y the place of a painting.
#pragma once

#include "engine/Types.h"
#include "net/JsonOperation.h"

#include <optional>
#include <string>
#include <vector>

struct FloorLayout {
    struct Entry {
        int itemId = 0, x = 0, y = 0, mirrored = 0;
        bool operator==(const Entry&) const = default;
    };
    // Out of the text of a stranger: what makes no sense is left out.
    static std::vector<Entry> Read(const std::string& text);
    static std::string Write(const std::vector<Entry>& entries);

    // The middle of a floor in its home; none for a floor that no home has.
    static std::optional<Vec2> GetFloorPosition(int floorId);

    // A place, from the middle of a floor, where a cat stands clear of the edge.
    static bool HasRoom(Vec2 place);

    // One of the player's own floors as a form for the server.
    static FormFields Own(int floorId);
};
