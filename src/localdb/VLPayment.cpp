#include "localdb/VLPayment.h"

#include "base/BMLog.h"
#include "localdb/DBConnector.h"

void VLPayment::erase() const {
    const int result = database().execute("DELETE FROM payment WHERE paymentID=?;", {m_oStrPaymentId});
    if (result != 0) {
        LOG_DEBUG("delete data payment(%s),status code:%d", m_oStrPaymentId, result);
    } else {
        LOG_DEBUG("PaymentID[%s] erase success!", m_oStrPaymentId);
    }
}
