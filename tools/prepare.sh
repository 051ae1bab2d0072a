# Sourced by the commands in the project's folder: goes there, installs what is missing, and offers the steps of a build.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_packages() {
    local missing as_root=()
    # One question for all: one for each would take seconds at every start of the game.
    mapfile -t missing < <(xargs dpkg-query -W -f='${db:Status-Status} ${Package}\n' < tools/packages.txt 2> /dev/null |
        sed -n 's/^installed //p' | grep -vxFf - tools/packages.txt)
    [ ${#missing[@]} -eq 0 ] && return
    if [ "$(id -u)" -ne 0 ]; then
        as_root=(sudo)
        if ! command -v sudo > /dev/null; then
            echo "These packages are missing. Install them as root: apt-get install ${missing[*]}"
            exit 1
        fi
    fi
    echo "Installing ${missing[*]}"
    "${as_root[@]}" apt-get update -qq
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -y -qq --no-install-recommends "${missing[@]}" \
        > /dev/null
}

# configure FOLDER SOURCE [OPTIONS…]: once for each build folder; later builds look for changes themselves.
configure() {
    local folder=$1 source=$2
    shift 2
    [ -f "$folder/build.ninja" ] || cmake -S "$source" -B "$folder" -G Ninja "$@" > /dev/null
}

bake_content() {
    configure build/tools tools
    cmake --build build/tools
}

build_release() {
    configure build/release .
    cmake --build build/release --target "$1"
}

install_packages >&2
