/*
 * Deletes a payment's row by its bound id and logs how that went; a failure is only logged, not
 * returned.
 */
#include "localdb/VLPayment.h"

#include "base/BMLog.h"
#include "localdb/DBConnector.h"

void VLPayment::erase() const {
    constexpr const char* kErase = "DELETE FROM payment WHERE paymentID=?;";
    LOG_DEBUG("VLPayment::erase:[%s]", kErase);
    const int result = database().execute(kErase, {m_oStrPaymentId});
    if (result != 0) {
        LOG_DEBUG("delete data payment(%s),status code:%d", kErase, result);
    } else {
        LOG_DEBUG("PaymentID[%s] erase success!", m_oStrPaymentId);
    }
}
