/** Emoji in chats. Messages contain their names in square brackets, pages show the phone's own emoji. */

interface Emoji {
  /** The emoji in a message: "[微笑]". */
  code: string
  icon: string
}

const table = {
  默认: `
    微笑🙂 愉快😊 害羞☺️ 憨笑😄 呲牙😁 大笑😆 哈哈😃 笑哭😂 笑翻🤣 偷笑🤭 坏笑😏 调皮😜
    吐舌😛 鬼脸🤪 馋😋 流口水🤤 色😍 喜欢🥰 崇拜🤩 飞吻😘 亲亲😚 抱抱🤗 得意😎 机智🤓
    天使😇 安心😌 庆祝🥳 思考🤔 疑问🤨 嘘🤫 闭嘴🤐 发呆😶 无语😑 撇嘴😕 白眼🙄 尴尬😬
    汗😅 擦汗😓 脸红😳 惊讶😲 天啊😮 惊恐😱 恐惧😨 冷汗😰 担心😟 难过🙁 皱眉☹️ 失望😞
    可怜🥺 委屈😖 流泪😢 快哭了😥 大哭😭 抓狂😫 累😩 忍耐😣 傲慢😤 生气😠 发怒😡 咒骂🤬
    晕😵 炸裂🤯 哈欠🥱 困😪 睡😴 口罩😷 发烧🤒 感冒🤧 受伤🤕 恶心🤢 吐🤮 热🥵
    冷🥶 捂脸🤦 摊手🤷 举手🙋 鞠躬🙇 小丑🤡 魔鬼😈 骷髅💀 幽灵👻 外星人👽 机器人🤖 便便💩`,
  其他: `
    强👍 弱👎 OK👌 胜利✌️ 鼓掌👏 握手🤝 拳头👊 加油💪 合十🙏 再见👋 击掌🙌 爱你🤟
    好运🤞 联系🤙 向左👈 向右👉 向上👆 向下👇 爱心❤️ 心碎💔 心动💓 嘴唇💋 玫瑰🌹 凋谢🥀
    樱花🌸 向日葵🌻 四叶草🍀 太阳☀️ 月亮🌙 星星⭐ 彩虹🌈 下雨🌧️ 雪花❄️ 闪电⚡ 火🔥 咖啡☕
    茶🍵 啤酒🍺 干杯🍻 米饭🍚 面条🍜 苹果🍎 西瓜🍉 糖果🍬 冰淇淋🍦 蛋糕🎂 礼物🎁 气球🎈
    撒花🎉 足球⚽ 篮球🏀 音乐🎵 电话📞 手机📱 相机📷 灯泡💡 钥匙🔑 闹钟⏰ 钱袋💰 房子🏠
    炸弹💣 对✅ 错❌ 问号❓ 叹号❗ 满分💯`,
  宠物: `
    狗头🐶 猫头🐱 小狗🐕 小猫🐈 贵宾犬🐩 兔子🐰 仓鼠🐹 松鼠🐿️ 刺猬🦔 鹦鹉🦜 小鸟🐦 小鸡🐤
    金鱼🐠 乌龟🐢 蜥蜴🦎 狐狸🦊 熊猫🐼 猪头🐷 爪印🐾 骨头🦴 小鱼🐟`,
  节日: `
    红包🧧 鞭炮🧨 灯笼🏮 烟花🎆 饺子🥟 月饼🥮 彩球🎊 南瓜灯🎃 圣诞树🎄 圣诞老人🎅`,
  出行: `
    汽车🚗 飞机✈️ 行李🧳`,
}

/** Parses the table. Names consist of Chinese or capital letters and are followed by the emoji. */
const entries = (rows: string): Emoji[] =>
  [...rows.matchAll(/([\p{Script=Han}A-Z]+)(\S+)/gu)].map(([, name = '', icon = '']) => ({ code: `[${name}]`, icon }))

/** The groups of the emoji panel. */
export const emojiGroups = Object.entries(table).map(([name, rows]) => ({ name, emoji: entries(rows) }))

const icons = new Map(emojiGroups.flatMap(({ emoji }) => emoji).map(({ code, icon }) => [code, icon]))

/** Replaces the codes in a text by emoji. Unknown codes stay unchanged. */
export const emojiText = (text: string) => text.replace(/\[[^[\]]+\]/g, (code) => icons.get(code) ?? code)
