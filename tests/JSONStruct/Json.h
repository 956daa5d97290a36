#pragma once
// JSON trees for the tests of messages: parsed from text, freed by themselves.

#include <QtCore/QByteArray>
#include <cjson/cJSON.h>
#include <memory>

namespace testsupport {

class Json
{
public:
    explicit Json(cJSON* tree) : m_tree(tree, &cJSON_Delete) {}
    explicit Json(const QByteArray& text) : Json(cJSON_Parse(text.constData())) {}

    operator const cJSON*() const { return m_tree.get(); }

    QByteArray Text() const
    {
        char* text = cJSON_PrintUnformatted(m_tree.get());
        const QByteArray copy(text);
        cJSON_free(text);
        return copy;
    }

private:
    std::unique_ptr<cJSON, decltype(&cJSON_Delete)> m_tree;
};

template <class Message>
QByteArray Text(const Message& message)
{
    return Json(message.ToJson()).Text();
}

} // namespace testsupport
