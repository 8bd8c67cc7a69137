/*
 * Turns the server's list into objects one by one, in the order received; an empty list gives an
 * empty vector, and the reply's status isn't looked at.
 */
#include "model/alliance/AllianceRequest.h"

#include "protocol/VLProtocol.pb.h"

std::vector<Ref<AllianceRequest>> AllianceRequest::readAll(const getAllianceRequestInfo& reply) {
    std::vector<Ref<AllianceRequest>> requests;
    for (const auto& info : reply.alliancerequestinfo()) {
        const auto request = create();
        request->setID(info.requesterid());
        request->setName(info.requestername());
        request->setParameter(info.requesterlevel());
        requests.push_back(request);
    }
    return requests;
}
