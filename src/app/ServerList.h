// A list that the server fills. It shows at once what is known, a turning mark while nothing is, and a line of text when
// nobody is in it or no answer has come. Stands beside the RecycledRows.
//
//     list->Load<NewsJson>(URL::GetNews(), {{"deviceId", Global::deviceId}}, [this](NewsJson& answer) {
//         news = answer.news;
//         list->Show(int(news.size()), [this](SceneObject& row, int place) { … });
//     });
//
// The latest question wins: what was asked before it is no longer awaited. Lists that come in another way say themselves when
// they ask (Ask), whether that is still wanted (Awaits), and that nothing came (Fail).
#pragma once

#include "engine/RecycledRows.h"
#include "net/JsonOperation.h"

class Label;

class ServerList : public Component {
public:
    // `then` shows the answer. Whom it belongs to stands in the same scene.
    template <class Reply> void Load(const std::string& url, FormFields form, Answered<Reply> then) {
        std::string what = url;
        for (const FormField& field : form) {
            what += " " + field.value.value_or("");
        }
        if (Ask(what)) {
            ::Ask<Reply>(*this, url, std::move(form), [this, what, then = std::move(then)](Reply& answer) {
                if (Arrives(what)) {
                    then(answer);
                }
            }, [this, what] { Fail(what); });
        }
    }

    bool Ask(const std::string& what);           // false: just that is on its way already
    bool Awaits(const std::string& what) const { return question == what; }
    void Show(int count, RecycledRows::Fill fill);
    void Refresh();                              // what is shown has changed; an answer that is on its way still comes
    void Fail(const std::string& what);
    void Forget();                               // what is known is another list's
    int count() const { return known; }

    Link<SceneObject> waiting;                   // the turning mark
    Link<Label> note;
    Link<SceneObject> sleeper;                   // above the note, when nobody is here
    std::string empty;                           // the text's key

    FIELDS(ServerList, waiting, note, sleeper, empty, count)

private:
    bool Arrives(const std::string& what);
    void Tell(const std::string& key);
    int known = 0;
    std::string question;                        // whose answer is awaited
};
