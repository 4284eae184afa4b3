// Requests and packages, against a small server in this process.
#include "Game.h"

#include "engine/Clock.h"
#include "engine/Files.h"
#include "engine/Game.h"
#include "engine/Package.h"
#include "engine/Request.h"
#include "net/AssetResourcesLoader.h"

#include "server/Http.h"

#include <zip.h>

#include <atomic>
#include <filesystem>
#include <thread>

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

namespace {
class Listener : public Component {
public:
    int heard = 0;
    FIELDS(Listener, heard)
};
COMPONENT(Listener)

// One step is enough for every transfer, since the clock is held.
class Network : public testing::Test {
protected:
    void SetUp() override {
        // Port 0 lets the system choose a free one, which Url then asks for. Answers are given on
        // another thread than the test's, so what both sides change while a request runs is
        // atomic; package is set before the request starts.
        server = std::make_unique<standin::Http>(0, [this](const auto& request) { return Answer(request); });
    }
    void TearDown() override {
        // Must come before the reset: an answer to /hangs loops until closing is set, and a server
        // that waits for its answers would not stop.
        closing = true;
        server.reset();
    }
    std::string Url(const std::string& path) const { return "http://127.0.0.1:" + std::to_string(server->port()) + path; }

    std::string Pack(const std::vector<std::pair<std::string, std::string>>& files) {
        const std::string path = TestFolder() + "/made.zip";
        std::filesystem::create_directories(TestFolder());
        zip_t* archive = zip_open(path.c_str(), ZIP_CREATE | ZIP_TRUNCATE, nullptr);
        for (auto& [name, bytes] : files) {
            // The 0 says that libzip doesn't own the bytes. It reads them only in zip_close, so
            // files has to live until then.
            auto* source = zip_source_buffer(archive, bytes.data(), bytes.size(), 0);
            // Stored without compression, so that the contents stand in the archive as they are
            // and a test can find and change a byte of them.
            zip_set_file_compression(archive, std::uint64_t(zip_file_add(archive, name.c_str(), source, ZIP_FL_ENC_UTF_8)),
                                     ZIP_CM_STORE, 0);
        }
        zip_close(archive);
        // The archive is written by zip_close, so it can be read only after that.
        return *Files::Read(path);
    }

    std::string package;
    std::atomic<int> asked = 0;

private:
    standin::Http::Reply Answer(const standin::Http::Request& request) {
        if (request.path == "/echo") {
            std::string text;
            for (const auto& [key, value] : request.form) {
                text += key + "=" + value + "\n";
            }
            return {200, text};
        }
        if (request.path == "/broken") {
            return {500, "{\"eof\": true}"};
        }
        if (request.path == "/trickles") {
            return {.text = std::string(10000, 'x'), .pause = std::chrono::milliseconds(5)};
        }
        if (request.path.starts_with("/package/")) {
            // Counts downloads, by which the tests tell a package that was fetched from one that
            // was kept.
            asked++;
            return {200, package, "application/zip"};
        }
        // Holds the answer back until the test is torn down, then falls through to the plain
        // reply.
        while (request.path == "/hangs" && !closing) {
            std::this_thread::sleep_for(std::chrono::milliseconds(5));
        }
        return {200, "{}"};
    }

    std::atomic<bool> closing = false;
    // Declared last and so destroyed first, before the members its answers use.
    std::unique_ptr<standin::Http> server;
};
}

TEST_F(Network, AFormIsPostedInItsOrder) {
    auto request = Request::Send(Url("/echo"), {{"b", "1 & 2"}, {"a", "猫"}, {"b", ""}});
    EXPECT_FALSE(request->done());
    Steps(1);
    ASSERT_TRUE(request->done());
    EXPECT_EQ(request->error(), "");
    // A key may occur twice, an empty value is kept, and the & within a value doesn't split it.
    EXPECT_EQ(request->text(), "b=1 & 2\na=猫\nb=\n");
    EXPECT_EQ(request->progress(), 1);
}

// A server that answers the first question of each connection, and dies with the next one.
TEST(Forms, AreSentOnceHoweverTheConnectionEnds) {
    const int listening = socket(AF_INET, SOCK_STREAM, 0);
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    ASSERT_EQ(bind(listening, reinterpret_cast<sockaddr*>(&address), size), 0);
    // The port was left 0 in bind, so the system chose one; it is read back here for the requests.
    getsockname(listening, reinterpret_cast<sockaddr*>(&address), &size);
    listen(listening, 8);
    std::atomic<int> heard = 0;
    std::thread server([&] {
        for (int connection; (connection = accept(listening, nullptr, nullptr)) >= 0; close(connection)) {
            char question[4096];
            // One connection is served at a time, and the next is accepted only when the client
            // has closed this one or sent a second question. That second one is counted but gets
            // no answer, so a form sent over a used connection and then repeated would make heard
            // larger than tap.
            for (int i = 0; i < 2 && recv(connection, question, sizeof question, 0) > 0; i++) {
                heard++;
                const std::string answer = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n{}";
                // The second time 0 bytes are sent, and the connection is closed by the loop.
                // MSG_NOSIGNAL keeps a client that has already gone from raising SIGPIPE.
                send(connection, answer.data(), i == 0 ? answer.size() : 0, MSG_NOSIGNAL);
            }
        }
    });
    for (int tap = 1; tap <= 3; tap++) {
        auto request = Request::Send("http://127.0.0.1:" + std::to_string(ntohs(address.sin_port)) + "/buy", {{"id", "1"}});
        Steps(1);
        // EXPECT and not ASSERT, since leaving the test here with the thread not joined would end
        // the whole process.
        EXPECT_EQ(request->error(), "");
        EXPECT_EQ(heard, tap);
    }
    // Wakes the thread out of accept, which then fails and ends the loop. The socket is closed
    // only after the join, so the thread never uses a closed one.
    shutdown(listening, SHUT_RDWR);
    server.join();
    close(listening);
}

TEST_F(Network, EveryFailureEndsOnceAndIsHeardLater) {
    struct Case { std::string url; const char* error; int status; };
    // Plain http passes only for this machine, and the host is compared as a whole:
    // 127.0.0.1.example.com begins like it and is still refused. A status other than 0 appears
    // only where a server answered.
    for (auto& [url, error, status] : std::initializer_list<Case>{
             {"/battle/loadDateTime", "no address", 0},
             {"", "no address", 0},
             {"http://example.com/", "not safe", 0},
             {"http://127.0.0.1.example.com/", "not safe", 0},
             {"file:///etc/passwd", "no address", 0},
             {"http://127.0.0.1:0/", "connect", 0},
             {Url("/broken"), "HTTP error 500", 500}}) {
        int heard = 0;
        auto request = Request::Send(url);
        request->Then([&](Request&) { heard++; });
        // Even an address that is refused at once is reported in a later step, so a caller can
        // finish its own work after Then. The second step shows that the callback isn't called
        // again.
        EXPECT_EQ(heard, 0);
        Steps(1);
        Steps(1);
        EXPECT_EQ(heard, 1) << url;
        EXPECT_NE(request->error().find(error), std::string::npos) << url << ": " << request->error();
        EXPECT_EQ(request->status(), status);
    }
}

TEST_F(Network, WhatBelongsToAComponentIsDroppedWithIt) {
    auto& object = SceneObject::Create("a");
    auto& listener = object.AddComponent<Listener>();
    int always = 0;
    for (int round = 0; round < 2; round++) {
        auto request = Request::Send(Url("/hello"));
        request->Then(listener, [&](Request&) { listener.heard++; });
        // A callback that throws is logged and must not keep the next one from running. That
        // happens in both rounds, so the error is announced in both.
        request->Then([](Request&) { throw std::runtime_error("careless"); });
        ExpectError("careless");
        request->Then([&](Request&) { always++; });
        if (round == 1) {
            // Round 0 has been heard. In round 1 the object goes before the answer comes: its
            // callback is dropped, while the one without an owner still runs, which makes always
            // 2.
            EXPECT_EQ(listener.heard, 1);
            object.Destroy();
        }
        Steps(1);
    }
    EXPECT_EQ(always, 2);
}

TEST_F(Network, NoAnswerInTimeIsAnError) {
    // After this a step can end with a transfer still under way, as a request to /hangs needs.
    Request::slow(true);
    auto hanging = Request::Send(Url("/hangs")), answered = Request::Send(Url("/hello"));
    Steps(1);
    // 29 seconds are still within the time limit; the hour added below is far beyond it.
    Clock::Advance(TimeSpan::Seconds(29));
    Steps(1);
    EXPECT_FALSE(hanging->done());
    // The answer was there before the game was paused for an hour: it counts.
    std::this_thread::sleep_for(std::chrono::seconds(1));
    Clock::Advance(TimeSpan::Hours(1));
    Steps(2);                                         // on a busy machine one frame has no time for both
    EXPECT_TRUE(hanging->timedOut());
    EXPECT_TRUE(answered->done());
    EXPECT_EQ(answered->error(), "");
}

// Bytes keep coming, but so few that the game would wait for ever.
TEST_F(Network, AnAnswerThatTricklesIsLate) {
    Request::slow(true);
    auto request = Request::Send(Url("/trickles"), {}, {.seconds = 0, .silentSeconds = 30});
    // The loop advances 7 times 5 seconds. The last check inside it comes after 30 seconds, when
    // the request is still open; only at 35 is it late. The short real sleep lets some bytes
    // arrive in between, and they don't save it.
    for (int i = 0; i < 7; i++) {
        EXPECT_FALSE(request->done()) << i;
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        Clock::Advance(TimeSpan::Seconds(5));
        Steps();
    }
    EXPECT_TRUE(request->timedOut());
}

TEST_F(Network, APackageIsDownloadedOnceAVersion) {
    const std::string url = Url("/package/se_touchsound");
    package = Pack({{"package.json", "{\"name\": \"se_touchsound\"}"}, {"TouchSound.ogg", "sound"}});
    // Two loads of the same address and version, started together, share one package and one
    // download.
    auto load = PackageLoad::Start(url, 1), other = PackageLoad::Start(url, 1);
    EXPECT_FALSE(load->done());
    Steps(1);
    ASSERT_TRUE(load->done());
    ASSERT_TRUE(load->package()) << load->error();
    EXPECT_EQ(other->package(), load->package());
    EXPECT_EQ(load->package()->name(), "se_touchsound");
    // Find ignores upper and lower case and accepts any of the endings given, but the asset
    // carries its name as the package spells it, without the ending.
    Asset sound = load->package()->Find("touchsound", {".wav", ".ogg"});
    EXPECT_EQ(sound.name, "TouchSound");
    EXPECT_EQ(sound.bytes, "sound");
    EXPECT_FALSE(load->package()->Find("touchsound", {".png"}));

    load = PackageLoad::Start(url, 1);
    // Even a package that needs no download is ready only after a step, so callers meet the same
    // order either way.
    EXPECT_FALSE(load->done());
    Steps(1);
    EXPECT_TRUE(load->package());
    EXPECT_EQ(asked, 1);

    load = PackageLoad::Start(url, 2);
    Steps(1);
    EXPECT_TRUE(load->package());
    EXPECT_EQ(asked, 2);
    // Version 2 has replaced version 1 in the folder, so old versions don't pile up.
    EXPECT_EQ(Files::List(Files::packageFolder()).size(), 1u);
}

TEST_F(Network, APackageThatWasBuiltAnewIsFetchedAgain) {
    const std::string content = TestFolder() + "/content";
    Files::contentFolder(content);
    ASSERT_TRUE(Files::Write(content + "/packages/index.json", R"({"cat": {"version": 1, "sha256": "0123456789ab"}})"));
    package = Pack({{"package.json", "{\"name\": \"cat\"}"}});
    auto load = PackageLoad::Start(Url("/package/cat"), 1);
    Steps(1);
    const auto stored = Files::List(Files::packageFolder());
    ASSERT_EQ(stored.size(), 1u);
    // version is the path up to the first dot of the file name and one character more, which is
    // enough for the one-digit version 1: of a name that starts with cat.1 it keeps just that.
    const std::string path = Files::packageFolder() + "/" + stored[0], version = path.substr(0, path.find('.', path.rfind('/')) + 2);
    int before = 1;
    // Each turn renames the stored file as if another build or program had left it. It must be
    // fetched again, so asked goes to 2 and then 3, and the folder must end up with the one right
    // name.
    for (const std::string& earlier : {path.substr(0, path.rfind('-')) + "-98765432", version + "-01234567"}) {      // build, program
        std::filesystem::rename(path, earlier);
        load = PackageLoad::Start(Url("/package/cat"), 1);
        Steps(1);
        EXPECT_EQ(asked, ++before) << earlier;
        EXPECT_EQ(Files::List(Files::packageFolder()), stored);
    }
}

TEST_F(Network, ADamagedPackageIsNeverStored) {
    const std::string good = Pack({{"package.json", "{\"name\": \"a\"}"}, {"cat.png", std::string(5000, 'x')}});
    std::string changed = good;
    // One byte amid the 5000 stored ones changes while the length stays, so the archive still
    // opens and only the checksum of cat.png is wrong.
    changed[changed.find("xxxx") + 2000] = 'y';
    const std::string nameless = Pack({{"cat.png", "x"}}), later = Pack({{"package.json", R"({"package": "a", "form": 99})"}});
    // Besides the changed byte: an archive cut in half, one without package.json, one with form
    // 99, a web page and no bytes at all.
    for (const std::string& bytes : {changed, good.substr(0, good.size() / 2), nameless, later, std::string("<html>"), std::string()}) {
        package = bytes;
        auto load = PackageLoad::Start(Url("/package/../../a"), 1);
        Steps(1);
        ASSERT_TRUE(load->done());
        EXPECT_NE(load->error(), "");
        EXPECT_FALSE(load->package());
        EXPECT_TRUE(Files::List(Files::packageFolder()).empty());
    }

    // One that was damaged on the disk is fetched anew.
    package = good;
    auto load = PackageLoad::Start(Url("/package/a"), 1);
    Steps(1);
    ASSERT_TRUE(load->package());
    // Lets go of the package first, so that the next load has to turn to the file on the disk. Two
    // steps follow, for the damaged file is found before the new one is fetched.
    load.reset();
    ASSERT_TRUE(Files::Write(Files::packageFolder() + "/" + Files::List(Files::packageFolder())[0], "x"));
    load = PackageLoad::Start(Url("/package/a"), 1);
    Steps(1);
    Steps(1);
    EXPECT_TRUE(load->package()) << load->error();

    // … also when that shows only where something is taken out.
    load.reset();
    ASSERT_TRUE(Files::Write(Files::packageFolder() + "/" + Files::List(Files::packageFolder())[0], changed));
    load = PackageLoad::Start(Url("/package/a"), 1);
    Steps(1);
    // The load succeeds, as a stored package isn't read through when it is opened; the wrong
    // checksum shows only in Find, which then marks the package as damaged.
    ASSERT_TRUE(load->package());
    ExpectError("can't be read");
    EXPECT_FALSE(load->package()->Find("cat", {".png"}));
    EXPECT_TRUE(load->package()->damaged());
    // The old load is still held while Start runs, so a damaged package must not be shared with
    // new loads.
    load = PackageLoad::Start(Url("/package/a"), 1);
    Steps(1);
    ASSERT_TRUE(load->package());
    EXPECT_TRUE(load->package()->Find("cat", {".png"}));
}

TEST_F(Network, APackageThatHasComeIsStoredThoughNobodyWaitsAnyMore) {
    package = Pack({{"package.json", "{\"name\": \"cat\"}"}, {"cat.png", std::string(5000000, 'x')}});
    Clock::Release();                                 // else it is checked at once
    auto load = PackageLoad::Start(Url("/package/cat"), 1);
    auto wait = [](const auto& until) {
        // Gives up after 20000 rounds, at least 20 seconds, so a load that never ends fails the
        // test instead of hanging it.
        for (int i = 0; i < 20000 && !until(); i++) {
            Game::Step();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    wait([] { return Request::running() == 0; });
    // The download is over, but nobody holds the load any more. The package must still reach the
    // disk, as asked stays 1 for the second load.
    load.reset();
    load = PackageLoad::Start(Url("/package/cat"), 1);
    wait([&] { return load->done(); });
    EXPECT_TRUE(load->package()) << load->error();
    EXPECT_EQ(asked, 1);
}

TEST_F(Network, APackageBringsObjectsOfAScene) {
    package = Pack({{"package.json", R"({"name": "building_1400"})"},
                    {"Building_1400.jsonc", R"({"name": "Fountain", "children": [{"name": "Water", "Sprite": {"width": 20}}]})"}});
    AssetResourcesLoader<Link<SceneObject>> loader(Url("/package/"), "Animation/");
    Link<SceneObject> fountain;
    // The name is given as the object's file spells it, while the package has it in small letters.
    // The callback may come in any of the five steps below.
    loader.Load("Building_1400", [&](const Link<SceneObject>& found) { fountain = found; });
    Steps(5);
    ASSERT_TRUE(fountain);
    EXPECT_TRUE(fountain->Find("Water"));
}

TEST_F(Network, ADroppedLoadEndsItsDownload) {
    Request::slow(true);
    auto load = PackageLoad::Start(Url("/hangs"), 1);
    Steps(1);
    EXPECT_EQ(Request::running(), 1);
    load.reset();
    // No step lies between the reset and this check: dropping the last holder ends the transfer at
    // once.
    EXPECT_EQ(Request::running(), 0);
    EXPECT_TRUE(Files::List(Files::packageFolder()).empty());
}
