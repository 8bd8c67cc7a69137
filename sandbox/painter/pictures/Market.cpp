#include "sandbox/painter/pictures/Table.h"

namespace table {

Rows market() {
    return {
        {"tishiwenzidi", panel, 640, 110, &kPaper},
    };
}

}  // namespace table
