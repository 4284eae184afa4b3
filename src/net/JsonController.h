// A question whose answer says itself whether all is well: its record derives from JsonBase, and it is a success only
// when `eof` is true and `error` empty. Making one sends it; nobody has to keep it.
//
//     Vm::Json::JsonController<VersionJson>(URL::GetVersion(), [](VersionJson& reply) { … }, [] { … },
//                                           {{"deviceId", Global::deviceId}}, this);
//
// The last argument is whose callbacks these are: if that component goes first, the failure callback is called then.
// Without it, they are called whatever happens to the scenes.
#pragma once

#include "net/JsonOperation.h"

namespace Vm::Json {
struct JsonBase {
    bool eof = false;
    std::string error, serverDateTime;
    FIELDS(JsonBase, eof, error, serverDateTime)
};

ENUM(JsonConnectionStatus, Connecting, Success, Failure, Error, WWWError, JsonLack, JsonDeserializationFailure, TimeOut)

template <class T> class JsonController {
public:
    JsonController(std::string url, std::function<void(T&)> success, std::function<void()> failure,
                   FormFields parameter = {}, Component* owner = nullptr) {
        auto judge = [status = status, success, failure](Velm::JsonOperation& reply) {
            const auto record = reply.GetJson<T>();
            if (record && record->eof) {
                *status = JsonConnectionStatus::Success;
                if (success) {
                    success(*record);
                }
                return;
            }
            *status = JsonConnectionStatus::Failure;
            if (failure) {
                failure();
            }
        };
        auto fail = [status = status, failure](Velm::JsonOperation& reply) {
            using Cause = Velm::JsonOperation::Status;
            *status = reply.status == Cause::TimeOut   ? JsonConnectionStatus::TimeOut
                      : reply.status == Cause::Pending ? JsonConnectionStatus::JsonLack
                                                       : JsonConnectionStatus::WWWError;
            if (failure) {
                failure();
            }
        };
        operation = Velm::JsonManager::Create(std::move(url), judge, fail, nullptr, std::move(parameter));
        owner ? operation->Start(*owner) : operation->Start();
    }

    bool IsComplete() const { return operation->isComplete; }
    [[maybe_unused]] JsonConnectionStatus CurrentStatus() const { return *status; }

private:
    std::shared_ptr<JsonConnectionStatus> status = std::make_shared<JsonConnectionStatus>();      // Connecting
    std::shared_ptr<Velm::JsonOperation> operation;
};
}
