// Shows the text, or the picture, of a key on the label or sprite of its object, and follows the language. What code has written on
// the label stays, also when it was written before the label was shown; WriteKey brings a key back.
//
//     { "name": "Title", "Label": { "size": 24 }, "UILocalizeCustom": { "key": "243" } }
#pragma once

#include "data/LocalizationCustom.h"
#include "engine/Component.h"

class UILocalizeCustom : public Component {
public:
    using LocalizeType = LocalizationCustom::LocalizeType;

    std::string key;                         // empty: the label's own text is the key
    LocalizeType localizeType = LocalizeType::Normal;

    void value(const std::string& text);
    void OnLocalize();

    void OnEnable() override { OnLocalize(); }
    std::string Fault() const override;      // the key is not in the table

    FIELDS(UILocalizeCustom, key, localizeType)
    CALLS(UILocalizeCustom, OnLocalize)

private:
    std::string shown;                       // the last text that came from here
};
