#!/bin/sh
# The photos of the heroine's reports and of what the memory crystals tell, taken on the finished island:
# photos.sh BUILD
set -e
photos=$(mktemp -d)
pictures=$(cd "$(dirname "$0")/../bundles/island" && pwd)
tests=$(realpath "$1")/game_tests
(cd "$photos" && "$tests" --gtest_also_run_disabled_tests --gtest_filter='MenuPhotosTest.*')
for photo in "$photos"/*.png; do
    cat=$(basename "$photo" .png)
    convert "$photo" -gravity center -crop 780x520+0-95 +repage -resize 480x320 -colors 255 "PNG8:$pictures/ReportPhoto$cat.png"
    echo "{\"Texture\": \"ReportPhoto$cat\"}" >"$pictures/photo_$cat.sprite"
done
rm -r "$photos"
