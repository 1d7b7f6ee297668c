#include "speech/SpeechService.h"

#include "engine/core/Base64.h"
#include "engine/core/Crypto.h"
#include "engine/core/Json.h"
#include "launch/LessonData.h"
#include "launch/RemoteConstants.h"

#include <libwebsockets.h>
#include <openssl/pem.h>
#include <openssl/rsa.h>
#include <openssl/x509v3.h>

#include <filesystem>
#include <fstream>
#include <unistd.h>

namespace QuillbayTemplate {

static constexpr const char *appId = "app4test", *apiKey = "0123456789abcdef0123456789abcdef",
                            *apiSecret = "fedcba9876543210fedcba9876543210";

// ---- The certificate

static std::string Pem(const std::function<void(BIO*)>& write)
{
    BIO* const memory = BIO_new(BIO_s_mem());
    write(memory);
    char* text = nullptr;
    const long size = BIO_get_mem_data(memory, &text);
    const std::string pem(text, size_t(size));
    BIO_free(memory);
    return pem;
}

// One for the whole process. Clients find it where the system's own ones would be.
struct Certificate {
    std::string certificate, key;
    std::filesystem::path file;

    Certificate() : file(std::filesystem::temp_directory_path() / Format("speech-service-{0}.pem", getpid()))
    {
        EVP_PKEY* const pair = EVP_RSA_gen(2048);
        X509* const made = X509_new();
        X509_set_version(made, 2);
        ASN1_INTEGER_set(X509_get_serialNumber(made), 1);
        X509_gmtime_adj(X509_getm_notBefore(made), -3600);
        X509_gmtime_adj(X509_getm_notAfter(made), 24 * 3600);
        X509_set_pubkey(made, pair);
        X509_NAME* const name = X509_get_subject_name(made);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>("localhost"), -1, -1, 0);
        X509_set_issuer_name(made, name);
        X509_EXTENSION* const host = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "DNS:localhost");
        X509_add_ext(made, host, -1);
        X509_sign(made, pair, EVP_sha256());
        certificate = Pem([&](BIO* to) { PEM_write_bio_X509(to, made); });
        key = Pem(
            [&](BIO* to) { PEM_write_bio_PrivateKey_traditional(to, pair, nullptr, nullptr, 0, nullptr, nullptr); });
        X509_EXTENSION_free(host);
        X509_free(made);
        EVP_PKEY_free(pair);
        std::ofstream(file) << certificate;
        setenv("SSL_CERT_FILE", file.c_str(), 1);
    }
    ~Certificate() { std::filesystem::remove(file); }
};

static const Certificate& TheCertificate()
{
    static const Certificate certificate;
    return certificate;
}

// ---- The service

SpeechService::SpeechService()
{
    static const lws_protocols protocols[]
        = { { .name = "speech",
                .callback = [](lws* wire, lws_callback_reasons reason, void* user, void* data,
                                size_t size) { return Handle(wire, reason, user, data, size); } },
              {} };
    const Certificate& identity = TheCertificate();
    lws_context_creation_info info {};
    info.iface = "127.0.0.1";
    info.protocols = protocols;
    info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT | LWS_SERVER_OPTION_EXPLICIT_VHOSTS;
    info.server_ssl_cert_mem = identity.certificate.data();
    info.server_ssl_cert_mem_len = unsigned(identity.certificate.size());
    info.server_ssl_private_key_mem = identity.key.data();
    info.server_ssl_private_key_mem_len = unsigned(identity.key.size());
    info.gid = gid_t(-1);
    info.uid = uid_t(-1);
    info.user = this;
    lws_set_log_level(0, nullptr);
    context = lws_create_context(&info);
    lws_vhost* const here = context ? lws_create_vhost(context, &info) : nullptr;
    if (!here)
        throw std::runtime_error("the speech service cannot start");
    port = lws_get_vhost_listen_port(here);
    thread = std::thread([this] {
        const auto isWanted = [this] {
            const std::lock_guard lock(mutex);
            return !isOver;
        };
        while (isWanted() && lws_service(context, 0) >= 0) { }
    });
}

SpeechService::~SpeechService()
{
    {
        const std::lock_guard lock(mutex);
        isOver = true;
    }
    lws_cancel_service(context);
    thread.join();
    lws_context_destroy(context);
    RemoteConstants::xfVoiceOnOff = false;
}

std::string SpeechService::Host() const { return "localhost:" + ToText(port); }

void SpeechService::Use() const
{
    SpeechConfig& settings = LessonData::instance().GameConfig.SpeechConfig;
    settings.xf_host = Host();
    settings.xf_app_id = appId;
    settings.xf_api_key = apiKey;
    settings.xf_api_secret = apiSecret;
    RemoteConstants::xfVoiceOnOff = true;
}

void SpeechService::Answer(Manner newManner)
{
    const std::lock_guard lock(mutex);
    manner = newManner;
}

void SpeechService::GoOn()
{
    {
        const std::lock_guard lock(mutex);
        goesOn = true;
    }
    lws_cancel_service(context);
}

std::vector<SpeechService::Reading> SpeechService::Readings() const
{
    const std::lock_guard lock(mutex);
    return readings;
}

std::string SpeechService::Problems() const
{
    const std::lock_guard lock(mutex);
    return problems;
}

void SpeechService::Expect(bool isSo, const std::string& what)
{
    if (!isSo)
        problems += what + "\n";
}

// ---- The protocol

int SpeechService::Handle(lws* wire, int reason, void*, void* data, size_t size)
{
    auto* const self = static_cast<SpeechService*>(lws_context_user(lws_get_context(wire)));
    return self ? self->Handle(wire, reason, { static_cast<const char*>(data), data ? size : 0 }) : 0;
}

int SpeechService::Handle(lws* wire, int reason, std::string_view data)
{
    const std::lock_guard lock(mutex);
    if (reason == LWS_CALLBACK_FILTER_PROTOCOL_CONNECTION)
        return !IsWelcome(wire);
    if (reason == LWS_CALLBACK_ESTABLISHED) {
        sessions[wire].reading = readings.size();
        readings.push_back({ .sid = Format("ise{0}", readings.size()) });
    }
    if (reason == LWS_CALLBACK_EVENT_WAIT_CANCELLED && std::exchange(goesOn, false)) {
        for (auto& [other, session] : sessions) {
            if (std::exchange(session.isHeld, false))
                session.answers.push_back(Result(readings[session.reading]));
            lws_callback_on_writable(other);
        }
    }
    const auto found = sessions.find(wire);
    if (found == sessions.end())
        return 0;
    Session& session = found->second;
    switch (reason) {
    case LWS_CALLBACK_RECEIVE:
        session.received += data;
        if (lws_is_final_fragment(wire) && !lws_remaining_packet_payload(wire)) {
            Expect(lws_frame_is_binary(wire), "a frame is text");
            TakeFrame(session, std::exchange(session.received, {}));
            lws_callback_on_writable(wire);
        }
        return session.hangsUp ? -1 : 0;
    case LWS_CALLBACK_SERVER_WRITEABLE: {
        if (session.answers.empty())
            return 0;
        std::string text = std::string(LWS_PRE, ' ') + session.answers.front();
        session.answers.erase(session.answers.begin());
        lws_callback_on_writable(wire);
        auto* const start = reinterpret_cast<uint8_t*>(text.data()) + LWS_PRE;
        return lws_write(wire, start, text.size() - LWS_PRE, LWS_WRITE_TEXT) < 0 ? -1 : 0;
    }
    case LWS_CALLBACK_CLOSED:
        readings[session.reading].isClosed = true;
        sessions.erase(found);
        return 0;
    default:
        return 0;
    }
}

bool SpeechService::IsWelcome(lws* wire)
{
    const auto argument = [wire](const char* name) {
        char value[2000] = "";
        const char* const found = lws_get_urlarg_by_name(wire, name, value, sizeof value);
        return std::string(found ? found : "");
    };
    char path[100] = "";
    lws_hdr_copy(wire, path, sizeof path, WSI_TOKEN_GET_URI);
    Expect(std::string(path) == "/v2/ise", std::string("another path: ") + path);
    const std::string host = argument("host="), date = argument("date=");
    Expect(host == Host(), "another host: " + host);
    Expect(date.ends_with(" GMT") && date.size() == 29, "another date: " + date);
    const std::string line = Format("host: {0}\ndate: {1}\nGET /v2/ise HTTP/1.1", host, date);
    const std::string signature = ToBase64(HmacSha256(AsBytes(apiSecret), AsBytes(line)));
    Bytes authorization;
    const bool isSigned = FromBase64(argument("authorization="), authorization)
        && AsText(authorization)
            == Format(R"(api_key="{0}", algorithm="hmac-sha256", headers="host date request-line", signature="{1}")",
                apiKey, signature);
    Expect(isSigned, "a wrong signature");
    return isSigned && manner != Refusing;
}

static std::string Message(const std::string& sid, int status, const std::string& data)
{
    return Format(
        R"({"code":0,"message":"success","sid":"{0}","data":{"status":{1},"data":"{2}"}})", sid, status, data);
}

void SpeechService::TakeFrame(Session& session, const std::string& text)
{
    Reading& reading = readings[session.reading];
    const Json frame = Json::parse(text, nullptr, false);
    if (frame.is_discarded())
        return Expect(false, "a frame is no JSON");
    const Json &business = frame["business"], &data = frame["data"];
    const int status = data["status"];
    const bool isFirst = reading.sizes.empty();
    Expect(!reading.isComplete, "a frame after the last one");
    Expect(status == (isFirst ? 0 : business["aus"] == 4 ? 2 : 1), "another status: " + text.substr(0, 200));
    Expect(business["cmd"] == (isFirst ? "ssb" : "auw"), "another command: " + text.substr(0, 200));
    Expect(data["encoding"] == "raw" && data["data_type"] == 1, "another kind of data");
    if (isFirst) {
        Expect(frame["common"]["app_id"] == appId, "another application");
        Expect(business["auf"] == "audio/L16;rate=16000" && business["aue"] == "raw", "another kind of sound");
        reading.text = business["text"];
        reading.category = business["category"];
        reading.ent = business["ent"];
        reading.ise_unite = business["ise_unite"];
        Expect(reading.text.starts_with("\uFEFF"), "the text has no mark");
        session.answers.push_back(Message(reading.sid, 0, ""));
    }
    Bytes sound;
    Expect(FromBase64(data["data"].get<std::string>(), sound), "the sound is no Base64");
    Expect(sound.size() <= 2560, "too much sound in a frame");
    Expect(status == 2 || !sound.empty(), "a frame without sound");
    for (size_t i = 0; i + 1 < sound.size(); i += 2)
        reading.samples.push_back(int16_t(sound[i] | sound[i + 1] << 8));
    if (status != 2)
        reading.sizes.push_back(sound.size() / 2);
    session.hangsUp = manner == Closing && reading.sizes.size() > 5;
    if (status != 2)
        return;
    reading.isComplete = true;
    session.isHeld = manner == Late;
    session.answers.push_back(
        manner == Late || manner == Never ? Message(reading.sid, 1, "") : Result(reading)); // it has heard all
}

// ---- What it thinks

std::string SpeechService::Result(const Reading& reading) const
{
    if (manner == Broken)
        return Message(reading.sid, 2, ToBase64({ '<', 'x', 'm', 'l' }));
    const bool isGood = manner != Badly, isChinese = reading.ent == "cn_vip";
    std::vector<std::string> lines = Split(reading.text.substr(3), "\r\n"); // without the mark
    const std::string text = isChinese ? lines[0] : lines.at(1);
    std::string words;
    if (isChinese) {
        for (char32_t character : ToCharacters(text))
            words += Format(R"(<word content="{0}"><syll content="sil" rec_node_type="sil"/>)"
                            R"(<syll content="{0}" rec_node_type="paper"><phone perr_msg="{1}"/></syll></word>)",
                FromCharacter(character), isGood ? 0 : 1);
    } else {
        std::string plain = text;
        for (char& c : plain)
            c = std::string_view(".,!?").find(c) == std::string_view::npos ? c : ' ';
        for (const std::string& word : SplitAtSpaces(plain))
            words += Format(
                R"(<word content="sil"/><word content="{0}" total_score="{1}"/>)", Lower(word), isGood ? 90 : 20);
    }
    const std::string xml = Format(R"(<?xml version="1.0" encoding="UTF-8"?><xml_result><{0}><rec_paper>)"
                                   R"(<{0} content="{1}" total_score="{2}">{3}</{0}></rec_paper></{0}></xml_result>)",
        reading.category, text, isGood ? 90 : 20, words);
    return Message(reading.sid, 2, ToBase64({ xml.begin(), xml.end() }));
}

}
