#include "tests/support/FakeTransport.h"

#include <utility>

#include "app/network/MessageService.h"

FakeTransport& FakeTransport::install() {
    auto transport = std::make_unique<FakeTransport>();
    FakeTransport& installed = *transport;
    Services::install(std::move(transport));
    return installed;
}

std::vector<std::string> FakeTransport::sentNames() const {
    std::vector<std::string> names;
    for (const AnyMessage& message : _sent) names.emplace_back(message.name());
    return names;
}

void FakeTransport::deliver(const AnyMessage& message) {
    WireFrame frame = Codec::encode(message).value();
    if (frame.orderId == 0) frame.orderId = ++_orderId;
    _orderId = std::max(_orderId, frame.orderId);
    deliverFrame(std::move(frame));
}

void FakeTransport::deliverFrame(WireFrame frame) {
    _reports.push_back({MessageChannel::Logic, LinkReport::Kind::Received, std::move(frame)});
}

void FakeTransport::report(MessageChannel channel, LinkReport::Kind kind) { _reports.push_back({channel, kind}); }

void FakeTransport::open(MessageChannel channel, const LinkAddress& address) {
    close(channel);
    link(channel).opened.push_back(address);
    link(channel).isOpen = answerToOpen != LinkReport::Kind::Failed;
    if (answerToOpen) report(channel, *answerToOpen);
}

void FakeTransport::close(MessageChannel channel) {
    link(channel).isOpen = false;
    std::erase_if(_reports, [&](const LinkReport& report) { return report.concernsStateOf(channel); });
}

void FakeTransport::send(MessageChannel, WireFrame frame, bool) { _sent.push_back(Codec::decode(frame).value()); }

std::vector<LinkReport> FakeTransport::poll() { return std::exchange(_reports, {}); }
