// Small values that outlive the program, by key: whole numbers, reals and texts. They are kept in memory, so reading
// one every frame costs nothing, and stand in one file in the data folder. Save writes it; the program also saves after
// each step in which something was chosen, and when it ends.
#pragma once

#include <string>
#include <string_view>

namespace Preferences {
// A key that is missing, or holds a value of another kind, gives the default.
int GetInt(std::string_view key, int otherwise = 0);
float GetFloat(std::string_view key, float otherwise = 0);
std::string GetText(std::string_view key, std::string_view otherwise = "");

void SetInt(std::string_view key, int value);
void SetFloat(std::string_view key, float value);
void SetText(std::string_view key, std::string_view value);

bool Has(std::string_view key);
void Delete(std::string_view key);
bool Save();                     // writes only when something has changed
void Reload();                   // after the data folder was changed
}
