/*
 * Makes the one Front on first use and never destroys it.
 */
#include "model/Front.h"

Front& front() {
    static auto* front = new Front;
    return *front;
}
