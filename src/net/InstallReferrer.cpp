#include "net/InstallReferrer.h"

#include "engine/Device.h"
#include "engine/Numbers.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "net/JsonController.h"
#include "net/URL.h"
#include "util/Debug.h"

using Velmora::Scenic::WWW::Json::URL;

namespace Vm {
namespace {
constexpr const char* kRegistered = "InstallReferrer.IsRegisteredKey";
constexpr const char* kReferrer = "InstallReferrer.ReferrerKey";
}

bool InstallReferrer::IsRegistered() { return Preferences::GetInt(kRegistered) == 1; }
std::string InstallReferrer::Referrer() { return Preferences::GetText(kReferrer); }

void InstallReferrer::Initialize(const std::string& generate_id) {
    if (IsRegistered() || Device::Current().reachability() == Reachability::None) {
        return;
    }
    Preferences::SetInt(kRegistered, 1);
    const auto parts = Split(Device::Current().facts().installReferrer, ",");
    const auto click = ReadLong(parts.size() > 2 ? parts[1] : ""), begin = ReadLong(parts.size() > 2 ? parts[2] : "");
    if (!click || !begin || generate_id.empty()) {
        return;
    }
    Preferences::SetText(kReferrer, parts[0]);
    Json::JsonController<Json::JsonBase>(
        URL::InstallReferrer("Register"), [](Json::JsonBase&) { Debug::Log("リファラ登録成功"); },
        [] { Debug::Log("通信失敗"); },
        {{"generate_id", generate_id}, {"referrer", parts[0]}, {"click", *click}, {"begin", *begin}});
}
}
