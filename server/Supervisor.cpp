#include "server/Supervisor.h"

#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

#include "engine/Files.h"
#include "engine/Log.h"
#include "engine/Platform.h"

namespace server {

int supervise(const std::string& sign, const std::function<int(bool isFirst)>& serve) {
    sigset_t heard, before;
    sigemptyset(&heard);
    for (const int signal : {SIGINT, SIGTERM, SIGHUP, SIGCHLD}) sigaddset(&heard, signal);
    sigprocmask(SIG_BLOCK, &heard, &before);

    // Named differently, so that it survives a command that ends every "game_server", and starts a new one.
    ::prctl(PR_SET_NAME, "supervisor");
    const pid_t supervisor = ::getpid();
    for (bool isFirst = true;; isFirst = false) {
        Files::remove(sign);
        const pid_t process = ::fork();
        if (process == 0) {
            ::prctl(PR_SET_NAME, "game_server");
            ::prctl(PR_SET_PDEATHSIG, SIGTERM);
            if (::getppid() != supervisor) return 0;
            sigprocmask(SIG_SETMASK, &before, nullptr);
            return serve(isFirst);
        }

        int status = -1;
        bool isAsked = false;
        while (process > 0 && ::waitpid(process, &status, WNOHANG) == 0) {
            int signal = 0;
            sigwait(&heard, &signal);
            if (signal == SIGCHLD) continue;
            isAsked = true;
            ::kill(process, SIGTERM);
        }
        const bool hasDied = !WIFEXITED(status);
        if (!hasDied && (isAsked || WEXITSTATUS(status) != 0)) return WEXITSTATUS(status);
        if (isAsked) return 1;
        if (hasDied && !Files::exists(sign)) {
            Platform::showFailure("The local game server has crashed.");
            return 1;
        }
        logError("[Supervisor] the server has ended (status {:#x}) and starts anew", status);
    }
}

} // namespace server
