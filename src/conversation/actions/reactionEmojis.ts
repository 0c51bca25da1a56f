/** What can be answered to a message with; the first ones stand ready at hand. */
export const reactionEmojis = (
  "😀 😂 ❤️ 👍 🎉 😢 😮 😡 👏 🔥 🥳 😎 🤩 😜 🤔 🙄 😴 😇 🤯 💩 🤗 🤫 🤭 🤓 🤪 🤥 🤡 🤠 🤢 🤧 😷 🤕 🤒 👻 💀 " +
  "☠️ 👽 👾 🤖 🎃 😺 😸 😹 😻 😼 😽 🙀 😿 😾 🙈 🙉 🙊 🐵 🐒 🦍 🐶 🐕 🐩 🐺 🦊 🦝 🐱 🐈 🦁 🐯 🐅 🐆 🐴 🐎 🦄"
).split(" ");
