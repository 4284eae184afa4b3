#include "net/InstallReferrer.h"

#include "engine/Device.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "net/JsonController.h"
#include "net/URL.h"
#include "util/Debug.h"

#include <algorithm>

using Velmora::Scenic::WWW::Json::URL;

namespace Vm {
namespace {
constexpr const char* kRegistered = "InstallReferrer.IsRegisteredKey";
constexpr const char* kReferrer = "InstallReferrer.ReferrerKey";
constexpr const char* kClick = "InstallReferrer.ClickKey";
constexpr const char* kBegin = "InstallReferrer.BeginKey";
}

bool InstallReferrer::IsRegistered() { return Preferences::GetInt(kRegistered) == 1; }
std::string InstallReferrer::Referrer() { return Preferences::GetText(kReferrer); }
std::int64_t InstallReferrer::Click() { return ReadLong(Preferences::GetText(kClick)).value_or(0); }
std::int64_t InstallReferrer::Begin() { return ReadLong(Preferences::GetText(kBegin)).value_or(0); }

std::vector<std::pair<std::string, std::string>> InstallReferrer::Query() {
    std::vector<std::pair<std::string, std::string>> query;
    for (const std::string& part : Split(Referrer(), "&")) {
        const auto equals = part.find('=');
        const std::string name = equals == std::string::npos ? "" : part.substr(0, equals);
        query.emplace_back(UnescapeValue(name), UnescapeValue(part.substr(equals + 1)));       // npos + 1 is 0
    }
    const bool named = std::ranges::any_of(query, [](const auto& pair) { return !pair.first.empty(); });
    return named ? query : decltype(query)();
}

void InstallReferrer::Initialize(const std::string& generate_id) {
    if (IsRegistered() || Device::Current().reachability() == Reachability::None) {
        return;
    }
    Preferences::SetInt(kRegistered, 1);
    const auto parts = Split(Device::Current().facts().installReferrer, ",");
    if (parts.size() < 3) {
        return;
    }
    Preferences::SetText(kReferrer, parts[0]);
    if (!ReadLong(parts[1]) || !ReadLong(parts[2])) {
        return;
    }
    Preferences::SetText(kClick, parts[1]);
    Preferences::SetText(kBegin, parts[2]);
    if (generate_id.empty()) {
        return;
    }
    Json::JsonController<Json::JsonBase>(
        URL::InstallReferrer("Register"), [](Json::JsonBase&) { Debug::Log("リファラ登録成功"); },
        [] { Debug::Log("通信失敗"); },
        {{"generate_id", generate_id}, {"referrer", Referrer()}, {"click", Click()}, {"begin", Begin()}});
}
}
