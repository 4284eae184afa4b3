#include "ads/NativeAds.h"

#include "engine/Log.h"
#include "engine/Text.h"
#include "engine/Xml.h"

namespace {
std::string Without(std::string text, std::string_view part) {
    for (std::size_t at; (at = text.find(part)) != std::string::npos;) {
        text.erase(at, part.size());
    }
    return text;
}
}

std::optional<NativeAds::NastModel> NativeAds::Convert(const std::string& xml) {
    try {
        NastModel model = FromXml<NastModel>(xml);
        if (model.Ad && model.Ad->Assets && model.Ad->Assets->Video) {
            return model;
        }
        Log::Warning("No advert with a film in what its network sent");
    } catch (const std::exception& error) {
        Log::Warning("An advert can't be read: " + std::string(error.what()));
    }
    return std::nullopt;
}

std::string NativeAds::Address(const std::string& base, const std::string& sdkKey, const Device::Facts& phone, Reachability reachability) {
    const std::string system = Without(Without(Lowercase(Without(phone.system, " ")), "iphoneos"), "androidos");
    const std::pair<const char*, std::string> values[] = {
        {"sdk_key", sdkKey}, {"package_name", phone.package}, {"platform", "android"}, {"format", "nast"}, {"size", "NATIVE"},
        {"idfa", Without(phone.advertisingId, " ")}, {"model", Without(phone.model, " ")},
        {"brand", phone.model.substr(0, phone.model.find(' '))}, {"os", system.substr(0, system.find('/'))},
        {"network", reachability == Reachability::LocalNetwork ? "wifi" : "mobile"}, {"accept", "video"}};
    std::string address = base;
    char before = '?';
    for (const auto& [key, value] : values) {
        address += std::exchange(before, '&') + std::string(key) + "=" + EscapeValue(Without(Without(value, "("), ")"));
    }
    return address;
}
