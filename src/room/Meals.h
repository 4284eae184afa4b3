// What a dish does to the one who eats it.
#pragma once

namespace Meals {
constexpr int Love(bool favourite) { return favourite ? 8 : 2; }
}
