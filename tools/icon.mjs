#!/usr/bin/env node
// Adds icons to assets/icons, or searches for them:
//   node tools/icon.mjs wolf-howl bowman
//   node tools/icon.mjs --find wolf
import { execFileSync } from "node:child_process";
import { existsSync, readFileSync, writeFileSync } from "node:fs";
import { tmpdir } from "node:os";
import { join } from "node:path";

const packageName = "@iconify-json/game-icons";
const cache = join(tmpdir(), "lantern-icons");
const list = join(cache, "node_modules", packageName, "icons.json");
/**
 * Relative to this script, so the working directory doesn't matter. Without the final slash, file
 * names would replace "icons" instead of being appended.
 */
const target = new URL("../assets/icons/", import.meta.url);

const names = process.argv.slice(2);
if (names.length === 0) {
    console.error("usage: node tools/icon.mjs NAME... | --find WORD");
    process.exit(2);
}
// Installs only when the list isn't in the temporary folder yet, so later runs need no network.
if (!existsSync(list))
    execFileSync("npm", ["install", "--silent", "--no-save", "--prefix", cache, `${packageName}@1.2.4`], { stdio: "inherit" });
const { icons } = JSON.parse(readFileSync(list, "utf8"));

// Without a word, the empty string matches every name and the whole list is printed.
if (names[0] === "--find") {
    console.log(Object.keys(icons).filter((name) => name.includes(names[1] ?? "")).join("\n"));
    process.exit();
}
const unknown = names.filter((name) => !icons[name]);
for (const name of names.filter((name) => icons[name])) {
    // The space before d prevents a match inside an attribute such as id.
    const path = icons[name].body.match(/ d="([^"]+)"/)[1];
    writeFileSync(new URL(`${name}.svg`, target), `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 512 512"><path d="${path}"/></svg>\n`);
}
// Reported last, so the known icons are written even when the run fails.
if (unknown.length > 0) {
    console.error(`No such icon: ${unknown.join(", ")}`);
    process.exit(1);
}
