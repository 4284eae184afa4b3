// XML documents onto records. Attributes and elements fill the fields of exactly their names, elements that repeat fill a
// list, and the text beside attributes or elements fills `data`.
//
//     struct Image { int id = 0; std::string type, data; FIELDS(Image, id, type, data) };
//     auto image = FromXml<Image>("<Image id='3' type='icon'>https://…</Image>");
#pragma once

#include "engine/Reflect.h"

Json ReadXml(std::string_view text);          // the root element; throws JsonError with the line

template <class T> T FromXml(std::string_view text) {
    T value;
    Reading reading;
    reading.oneIsAList = true;
    ReadValue(ReadXml(text), value, reading);
    return value;
}
