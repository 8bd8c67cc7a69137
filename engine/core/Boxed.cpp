/*
 * Turns a boxed value into text: accept calls the visitor method for its type, which stores the
 * text to return.
 */
#include "engine/core/Boxed.h"

#include <fmt/format.h>

namespace {

class TextVisitor : public ValueVisitor {
public:
    void text(const std::string& value) override { m_oStrText = value; }
    void integer(int64_t value) override { m_oStrText = std::to_string(value); }
    // Six significant digits, no trailing zeros: 2.50 gives 2.5.
    void real(double value) override { m_oStrText = fmt::format("{:g}", value); }
    void other(const Object&) override {}

    std::string m_oStrText;
};

}  // namespace

std::string asText(const Object* object) {
    TextVisitor visitor;
    if (const auto* value = dynamic_cast<const Value*>(object)) value->accept(visitor);
    return visitor.m_oStrText;
}
