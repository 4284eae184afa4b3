/*
 * Two mail forms share the helpers at the top: Offer fills the topic list, Address completes what
 * was typed, and WriteLetter adds topic and device facts and hands a mailto link to the device.
 * ContactManager takes its texts from the localisation and its address from a static; the base
 * class in Vm asks its derived class for the texts and keeps the address in the preferences. In
 * both, OpenMailer stops with the error display when no name was typed.
 */
#include "app/ContactManager.h"

#include "app/SceneParts.h"
#include "data/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Device.h"
#include "engine/Label.h"
#include "engine/PopupList.h"
#include "engine/Preferences.h"
#include "engine/Text.h"
#include "engine/TextInput.h"
#include "engine/TweenComponents.h"

#include <algorithm>

COMPONENT(ContactManager)
COMPONENT(Vm::ContactManagerUGUIBase)

namespace {
using Topic = Vm::ContactManagerUGUIBase::Topic;
constexpr auto kButton = LocalizationCustom::LocalizeType::Button;
constexpr const char* kMailDomain = "@gmail.com";
constexpr const char* kExample = "momo.purrloft@gmail.com";

std::vector<Topic> Topics() {
    return {{LocalizationCustom::Get("605", kButton), LocalizationCustom::Get("608")},
            {LocalizationCustom::Get("606", kButton), LocalizationCustom::Get("609")},
            {LocalizationCustom::Get("607", kButton), LocalizationCustom::Get("610")}};
}

// What was written, as a whole address of the one service that is answered; "" when there is no name in it.
std::string Address(const Link<TextInput>& input) {
    // "cat" and "cat@" both give the name "cat": without an @, find returns npos and substr takes
    // the whole text. The field is rewritten, so the player sees the address that goes into the
    // letter.
    const std::string written = input ? input->value() : "", name = written.substr(0, written.find('@'));
    if (!name.empty()) {
        input->value(name + kMailDomain);
    }
    return name.empty() ? "" : name + kMailDomain;
}

void Offer(const Link<PopupList>& list, const std::vector<Topic>& topics) {
    if (list) {
        // Cleared first, as the forms fill the list again whenever they are enabled.
        list->Clear();
        for (const Topic& topic : topics) {
            list->AddItem(topic.name);
        }
    }
}

void WriteLetter(const std::string& to, std::string subject, const Link<PopupList>& topic, const std::vector<Topic>& topics,
                 std::string body) {
    if (topic) {
        // Looked up by the name shown, so topics must be the list that Offer filled in; an
        // unmatched name adds no description.
        const auto chosen = std::ranges::find(topics, topic->value(), &Topic::name);
        subject += " 【" + topic->value() + "】";
        body = (chosen == topics.end() ? "" : chosen->description) + body;
    }
    const Device::Facts facts = Device::Current().facts();
    body += "Ver      : " + facts.version + "\n" + "OS       : " + facts.system + "\n" + "Device   : " + facts.model +
            "\n" + "Language : " + facts.language + "\n";
    // Escaped because line breaks, spaces and & would otherwise break up the link.
    Device::Current().OpenLink("mailto:" + to + "?subject=" + EscapeValue(subject) + "&body=" + EscapeValue(body));
}
}

void ContactManager::SetText() {
    Offer(popupList, Topics());
    if (gmailInput) {
        gmailInput->placeholder(LocalizationCustom::Get("627", kButton) + kExample);
    }
    Write(desLabel, LocalizationCustom::Get("271"));
    Show(desLabel, true);
    Write(errorLabel, LocalizationCustom::Get("272"));
    Show(errorLabel, false);
}

void ContactManager::OnStep() {
    // Both are needed: the preset address alone does not show the buttons.
    const bool known = ContactFlag && !MAIL_ADRESS.empty();
    if (yesCollider) {
        yesCollider->enabled(!popupList || !popupList->isOpen());
    }
    Show(contactButton, known);
    Show(inviteButton, known && SaveData::instance && !SaveData::instance->data.inviteCodeFlag);
}

void ContactManager::GmailError() {
    Show(desLabel, false);
    Show(errorLabel, true);
    if (errorTween) {
        errorTween->Restart();
    }
}

void ContactManager::OpenMailer() {
    const std::string address = Address(gmailInput);
    if (address.empty()) {
        GmailError();
        return;
    }
    Show(desLabel, true);
    Show(errorLabel, false);
    WriteLetter(MAIL_ADRESS, "Purrloft", popupList, Topics(),
                "\n\n---------" + LocalizationCustom::Get("637") + "---------\n\n" + "Gmail    : " + address + "\n" +
                    "ID       : " + (SaveData::instance ? SaveData::instance->data.resisteredId : "") + "\n");
}

namespace Vm {
std::string ContactManagerUGUIBase::MailAddress() const {
    // The key holds the class's name, so derived classes keep separate addresses, and a changed
    // name no longer finds the stored one.
    return Preferences::GetText(std::string(typeInfo().name) + ".MailAddressKey", _mailAddressDfault);
}
void ContactManagerUGUIBase::MailAddress(const std::string& address) {
    Preferences::SetText(std::string(typeInfo().name) + ".MailAddressKey", address);
}

void ContactManagerUGUIBase::Initialize() {
    for (const auto& [label, text] : {std::pair(_titleText, TitleText()), {_descriptionText, DescriptionText()},
                                      {_exampleMailAddressText, ExampleMailAddress()}, {_errorText, ErrorText()}}) {
        Write(label, text);
    }
    Show(_errorText, false);
    Offer(_dropdown, Category());
}

void ContactManagerUGUIBase::OpenMailer() {
    const std::string address = Address(_gmailInputField);
    if (address.empty()) {
        StartRoutine(ErrorGmail());
    } else if (!MailAddress().empty()) {
        WriteLetter(MailAddress(), Device::Current().facts().product, _dropdown, Category(),
                    "\n\n" + Caution() + "\n\n" + "Gmail    : " + address + "\n" + "ID       : " +
                        (PublicId().empty() ? "null " : PublicId()) + "\n" + "UserID   : " + GenerateId() + "\n");
    }
}

Routine ContactManagerUGUIBase::ErrorGmail() {
    // While the message is visible a further tap's routine ends at once, so the first one's two
    // seconds are neither restarted nor cut short.
    if (_errorText && !_errorText->object().active()) {
        _errorText->object().active(true);
        co_await Seconds(2);
        _errorText->object().active(false);
    }
}
}
