# Writes a line of C++ for each line of content/asset-keys.txt: ASSET_KEY(934, CommonPopupMini, "CommonPopupMini")
# With -v named=1, leaves out text tables, since code never refers to them by name.
{
    key = $1
    address = substr($0, length(key) + 2)
    if (key != NR - 1 || address == "" || address in seen) {
        print FILENAME ":" NR ": expected the key " NR - 1 " and an address of its own" > "/dev/stderr"
        exit 1
    }
    seen[address]
    if (named && address ~ /^Wording/) next
    name = address
    gsub(/[- ]/, "", name)
    print "ASSET_KEY(" key ", " name ", \"" address "\")"
}
