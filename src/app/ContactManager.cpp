#include "app/ContactManager.h"

#include "app/LocalizationCustom.h"
#include "data/SaveData.h"
#include "engine/Collider.h"
#include "engine/Device.h"
#include "engine/Label.h"
#include "engine/PopupList.h"
#include "engine/Text.h"
#include "engine/TextInput.h"
#include "engine/TweenComponents.h"

COMPONENT(ContactManager)

namespace {
constexpr auto kButton = LocalizationCustom::LocalizeType::Button;
constexpr const char* kMailDomain = "@gmail.com";
constexpr const char* kExample = "momo.purrloft@gmail.com";

struct Topic {
    std::string name, description;
};
std::vector<Topic> Topics() {
    return {{LocalizationCustom::Get("605", kButton), LocalizationCustom::Get("608")},
            {LocalizationCustom::Get("606", kButton), LocalizationCustom::Get("609")},
            {LocalizationCustom::Get("607", kButton), LocalizationCustom::Get("610")}};
}
}

void ContactManager::SetText() {
    if (popupList) {
        popupList->Clear();
        for (const Topic& topic : Topics()) {
            popupList->AddItem(topic.name);
        }
    }
    if (gmailInput) {
        gmailInput->placeholder(LocalizationCustom::Get("627", kButton) + kExample);
    }
    if (desLabel) {
        desLabel->text(LocalizationCustom::Get("271"));
        desLabel->object().active(true);
    }
    if (errorLabel) {
        errorLabel->text(LocalizationCustom::Get("272"));
        errorLabel->object().active(false);
    }
}

void ContactManager::OnStep() {
    const bool known = ContactFlag && !MAIL_ADRESS.empty();
    if (yesCollider) {
        yesCollider->enabled(!popupList || !popupList->isOpen());
    }
    if (contactButton) {
        contactButton->active(known);
    }
    if (inviteButton) {
        inviteButton->active(known && SaveData::instance && !SaveData::instance->data.inviteCodeFlag);
    }
}

void ContactManager::GmailError() {
    if (desLabel) {
        desLabel->object().active(false);
    }
    if (errorLabel) {
        errorLabel->object().active(true);
    }
    if (errorTween) {
        errorTween->Restart();
    }
}

void ContactManager::OpenMailer() {
    const std::string written = gmailInput ? gmailInput->value() : "";
    const std::string name = written.substr(0, written.find('@'));
    if (name.empty()) {
        GmailError();
        return;
    }
    const std::string address = name + kMailDomain;
    gmailInput->value(address);

    std::string subject = "Purrloft", description;
    if (popupList) {
        subject += " 【" + popupList->value() + "】";
        for (const Topic& topic : Topics()) {
            if (description.empty() && topic.name == popupList->value()) {
                description = topic.description;
            }
        }
    }
    const Device::Facts facts = Device::Current().facts();
    const std::string body = description + "\n\n---------" + LocalizationCustom::Get("637") + "---------\n\n" +
                             "Gmail    : " + address + "\n" +
                             "ID       : " + (SaveData::instance ? SaveData::instance->data.resisteredId : "") + "\n" +
                             "Ver      : " + facts.version + "\n" +
                             "OS       : " + facts.system + "\n" +
                             "Device   : " + facts.model + "\n" +
                             "Language : " + facts.language + "\n";
    Device::Current().OpenLink("mailto:" + MAIL_ADRESS + "?subject=" + EscapeValue(subject) +
                               "&body=" + EscapeValue(body));
}
