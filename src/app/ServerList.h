// A list that the server fills. It shows at once what is known, a turning mark while nothing is, and a line of text when
// nobody is in it or no answer has come. Stands beside the RecycledRows.
//
//     if (list->Ask("friends")) { … }             the answer: if (list->Awaits("friends")) { list->Show(count, fill); }
//                                                 none: list->Fail("friends");
//
// The latest question wins: what was asked before it is no longer awaited.
#pragma once

#include "engine/RecycledRows.h"

class Label;

class ServerList : public Component {
public:
    bool Ask(const std::string& what);           // false: just that is on its way already
    bool Awaits(const std::string& what) const { return question == what; }
    void Show(int count, RecycledRows::Fill fill);
    void Fail(const std::string& what);
    void Forget();                               // what is known is another list's
    int count() const { return known; }

    Link<SceneObject> waiting;                   // the turning mark
    Link<Label> note;
    Link<SceneObject> sleeper;                   // above the note, when nobody is here
    std::string empty;                           // the text's key

    FIELDS(ServerList, waiting, note, sleeper, empty, count)

private:
    void Tell(const std::string& key);
    int known = 0;
    std::string question;                        // whose answer is awaited
};
