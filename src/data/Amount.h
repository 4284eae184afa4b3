// Numbers that come from outside, such as prices and gifts.
#pragma once

// Never below 0, and far from what a purse can hold.
inline bool IsAmount(int number) { return number >= 0 && number <= 10'000'000; }
