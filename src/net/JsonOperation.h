// One question to the game's server and its answer, a JSON object that is read into a record. Ask, below, is the plain way.
// What needs more makes it with JsonManager (here, or the one of Velm) and starts it; each callback may be left out:
//
//     JsonManager::Create(URL::GetNews(), [this](JsonOperation& reply) {
//         if (const auto news = reply.GetJson<NewsJson>()) {          // none: it couldn't be read
//             Show(*news);
//         }
//     }, [this](JsonOperation&) { noNews->Open(); }, nullptr, {{"deviceId", Global::deviceId}})->Start(*this);
//
// Nothing is called inside Start, every request ends within 30 seconds, and none is repeated. What stands between braces is a success for
// these callbacks. Whether it is a yes is decided in one place, by GetJson: a refusal is no record.
#pragma once

#include "engine/Reflect.h"

#include <concepts>
#include <functional>
#include <limits>
#include <memory>
#include <optional>
#include <string>
#include <typeindex>
#include <vector>

class Component;
class Request;

// A field of a form: {"friendId", id}. One without a value is {"comment", nullptr}.
struct FormField {
    std::string key;
    std::optional<std::string> value;

    template <class V> requires(!std::same_as<V, bool>)
    FormField(std::string key, const V& value) : key(std::move(key)) {
        if constexpr (std::integral<V>) {
            this->value = std::to_string(value);
        } else if constexpr (!std::same_as<V, std::nullptr_t>) {
            this->value = value;
        }
    }
};
using FormFields = std::vector<FormField>;

namespace Velmora::Scenic::WWW::Json {
class JsonOperation : public std::enable_shared_from_this<JsonOperation> {
public:
    using Callback = std::function<void(JsonOperation&)>;
    MEMBER_ENUM(Mode, None, Connect, Success, Failure)
    MEMBER_ENUM(Status, Pending, Error, WWWError, Maintenance, ServerError, DeficitJson, TimeOut)

    // A form is posted; without one the address is fetched.
    JsonOperation(std::string url, FormFields form);

    // The callbacks belong to this component. If its object goes before the answer, the request ends right then as a
    // failure: so a "busy" mark that its failure callback takes away never stays.
    void Start(Component& owner);
    // The callbacks are called whatever happens to the scenes, so they must reach objects through links.
    void Start();

    void AddSuccess(Callback callback) { Add(success, std::move(callback)); }
    void AddFailure(Callback callback) { Add(failure, std::move(callback)); }
    void AddFinally(Callback callback) { Add(finally, std::move(callback)); }      // last, after either

    // The answer as a record, read once; none when it could not be read, says nothing that the record knows, or is a refusal.
    template <class T> std::shared_ptr<T> GetJson() {
        if (!json || jsonType != typeid(T)) {
            auto record = std::make_shared<T>();
            if (!Read(TypeOf<T>(), record.get())) {
                return nullptr;
            }
            json = record;
            jsonType = typeid(T);
        }
        return std::static_pointer_cast<T>(json);
    }
    std::string error() const;                   // why the server has not done what it was asked; "" when it says no such thing
    bool IsJson() const;                         // begins with "{" and ends with "}", exactly
    const std::string& text() const;             // the answer as it came
    bool sent() const;                           // some of the question has left the phone
    bool refused() const;                        // the server has heard it and certainly done nothing

    std::string url;
    FormFields post;
    Mode mode = Mode::None;
    Status status = Status::Pending;             // why it failed; Pending after an answer that isn't JSON
    bool isComplete = false;                     // the last callbacks are being called, or were
    static constexpr std::int64_t kNobody = std::numeric_limits<std::int64_t>::max();
    inline static std::int64_t asked = kNobody;  // while an answer is heard: the step of its question

private:
    friend class OpenRequests;
    static void Add(std::vector<Callback>& list, Callback callback) {
        if (callback) {
            list.push_back(std::move(callback));
        }
    }
    void Hear(Request& reply);
    void End(Mode mode, Status status, bool leaving = false);
    void Run(const std::vector<Callback>& list, bool leaving);
    bool Read(const TypeInfo& type, void* record) const;
    void DebugLog() const;

    std::vector<Callback> success, failure, finally;
    std::shared_ptr<Request> request;
    Link<Component> owner;
    bool owned = false, ended = false;
    std::shared_ptr<void> json;
    std::type_index jsonType = typeid(void);
    std::int64_t begun = 0;                      // the step
};

// Makes requests. The two generations differ in one point: here a field without a value is sent empty, and Velm's
// manager leaves it out.
template <bool sendsEmpty> class JsonManagerOf {
public:
    using Callback = JsonOperation::Callback;
    using Operation = std::shared_ptr<JsonOperation>;

    static Operation Create(std::string url, Callback success, Callback failure, Callback finally,
                            FormFields parameter = {}) {
        if (!sendsEmpty) {
            std::erase_if(parameter, [](const FormField& field) { return !field.value; });
        }
        auto operation = std::make_shared<JsonOperation>(std::move(url), std::move(parameter));
        operation->AddSuccess(std::move(success));
        operation->AddFailure(std::move(failure));
        operation->AddFinally(std::move(finally));
        return operation;
    }
    static Operation Create(std::string url, Callback success, FormFields parameter = {}) {
        return Create(std::move(url), std::move(success), nullptr, nullptr, std::move(parameter));
    }
    static Operation Create(std::string url, FormFields parameter = {}) {
        return Create(std::move(url), nullptr, nullptr, nullptr, std::move(parameter));
    }
};
using JsonManager = JsonManagerOf<true>;
}

namespace Velm {
using JsonOperation = Velmora::Scenic::WWW::Json::JsonOperation;
using JsonManager = Velmora::Scenic::WWW::Json::JsonManagerOf<false>;
}

// What happens without a yes: [this] { … }, or [this](const std::string& error) { … } for whom the server's reason matters. That is "" when
// there was no answer, or somebody else's.
class Otherwise {
public:
    Otherwise() = default;
    template <std::invocable Act> Otherwise(Act act) {
        if (std::function<void()> plain = std::move(act)) {
            this->act = [plain](const std::string&) { plain(); };
        }
    }
    template <std::invocable<const std::string&> Act> Otherwise(Act act) : act(std::move(act)) {}
    void operator()(const std::string& error) const {
        if (act) {
            act(error);
        }
    }

private:
    std::function<void(const std::string& error)> act;
};

// The plain way to ask: exactly one of the two is called, `then` with a yes that could be read. They belong to the component, as after Start.
//
//     Ask<NewsJson>(*this, URL::GetNews(), {{"deviceId", Global::deviceId}}, [this](NewsJson& news) { Show(news); },
//                   [this] { noNews->Open(); });
//
// Without a component they are called whatever happens to the scenes, so they reach objects through links: for answers that
// bring what was paid for.
template <class Reply> using Answered = std::type_identity_t<std::function<void(Reply&)>>;

namespace Velm {
template <class Reply>
auto Question(std::string url, FormFields form, Answered<Reply> then, Otherwise otherwise) {
    auto fail = [otherwise = std::move(otherwise)](JsonOperation& reply) { otherwise(reply.error()); };
    auto arrive = [then = std::move(then), fail](JsonOperation& reply) {
        auto record = reply.GetJson<Reply>();
        record ? then(*record) : fail(reply);
    };
    return JsonManager::Create(std::move(url), arrive, fail, nullptr, std::move(form));
}
}

template <class Reply>
void Ask(Component& owner, std::string url, FormFields form, Answered<Reply> then, Otherwise otherwise = {}) {
    Velm::Question<Reply>(std::move(url), std::move(form), std::move(then), std::move(otherwise))->Start(owner);
}
template <class Reply>
void Ask(std::string url, FormFields form, Answered<Reply> then, Otherwise otherwise = {}) {
    Velm::Question<Reply>(std::move(url), std::move(form), std::move(then), std::move(otherwise))->Start();
}
