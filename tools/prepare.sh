# Sourced by the commands in the project's folder: installs what is missing and bakes the game's content.
set -euo pipefail
cd "$(dirname "${BASH_SOURCE[0]}")/.."

install_packages() {
    local missing=()
    while read -r package; do
        [ -z "$package" ] && continue
        dpkg-query -W -f='${Status}' "$package" 2>/dev/null | grep -q 'ok installed' || missing+=("$package")
    done < tools/packages.txt
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing ${missing[*]}"
    local as_root=()
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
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
    configure build/tools tools -DCMAKE_BUILD_TYPE=Release
    cmake --build build/tools
}

install_packages
