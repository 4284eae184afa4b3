/*
 * Packs a list of texts into one stored string and splits it again. Load needs no separator from
 * its caller, because Save keeps it under a second key made of "Separator_" and the key.
 */
#include "data/PlayerPrefs.h"

#include "engine/Text.h"

namespace Velmora::Basic::Data {
std::string PlayerPrefs::Save(const std::string& key, const std::string& separator, const std::vector<std::string>& texts) {
    // Nothing is written on this path, so a list stored earlier under the key stays.
    if (key.empty() || texts.empty()) {
        Debug::Log(key.empty() ? "keyが設定されていません。" : "parameterが設定されていません。");
        return "";
    }
    if (separator.empty()) {
        Debug::Log("separatorが設定されていません。");
    }
    std::string joined;
    for (const std::string& text : texts) {
        joined += (joined.empty() ? "" : separator) + text;
    }
    Preferences::SetText("Separator_" + key, separator);
    Preferences::SetText(key, joined);
    Preferences::Save();
    return joined;
}

std::vector<std::string> PlayerPrefs::Load(const std::string& key) {
    std::string joined = Preferences::GetText(key);
    if (joined.empty()) {
        Debug::Log(key.empty() ? "keyが設定されていません。" : "保存データがありません。");
        return {};
    }
    return Split(joined, Preferences::GetText("Separator_" + key));
}
}
