/*
 * Draws pictures as SVG strings: cars from several views, marks, portraits, adverts, papers and
 * digits. The functions join fragments of markup in fixed coordinates and hand them to one
 * wrapper, which sets the size. Fragments are painted in the order they are joined, so what comes
 * later covers what came before. Colours come from arguments, from tables or from the id that
 * `hexId` makes of a name.
 */
import { hexId } from './make'

/** The pictures that the real server's picture host would give, drawn by what they are of. */
const svg = (width: number, height: number, content: string) =>
  `<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 ${width} ${height}" width="${width}" height="${height}" ` +
  `font-family="'PingFang SC','Noto Sans CJK SC','Microsoft YaHei',sans-serif">${content}</svg>`

const escape = (text: string) => text.replace(/[<>&"]/g, (sign) => `&#${sign.charCodeAt(0)};`)

const TONES = ['#FD5530', '#2347C9', '#007D60', '#B35900', '#7048B6', '#C9353A', '#3F6CF0', '#1F7A8C']
/**
 * Six hex digits are read as a number, and the remainder picks the tone: `00000b` is 11, and 11 %
 * 8 = 3 gives `#B35900`. Adding or moving a tone recolours names.
 */
const toneOf = (name: string) => TONES[parseInt(hexId(name).slice(0, 6), 16) % TONES.length] ?? ''

// Cars, seen from the side. x of the screen's foot, its top, the roof's end and the rear window's foot; the roof's
// height; where the tail begins; the pillars.
type Form = [foot: number, top: number, end: number, rear: number, roof: number, deck: number, pillars: number[]]
/**
 * Top and end must lie at least 120 apart: the roof's two corners take 42 each, and the windows'
 * inset 18 on either side. 跑车 has 130, which leaves 10 of straight roof over its windows.
 */
const SEDAN: Form = [197, 292, 515, 592, 219, 300, [366]]
const SUV: Form = [178, 262, 590, 628, 192, 288, [350, 486]]
const SMALL: Form = [186, 282, 590, 634, 208, 296, [378]]
const VAN: Form = [96, 176, 634, 656, 176, 292, [268, 440]]
const FORMS: Record<string, Form> = {
  微型车: SMALL,
  小型车: SMALL,
  SUV,
  MPV: [140, 244, 618, 648, 188, 290, [320, 478]],
  跑车: [236, 340, 470, 606, 240, 304, [430]],
  皮卡: [178, 252, 432, 446, 196, 292, [332]],
  微面: VAN,
  其他: VAN,
}

/**
 * Has to come first in a picture, since the sky fills the whole frame. It also defines `light`,
 * with which the bodies of `side` and `end` are filled.
 */
const GROUND =
  '<defs><linearGradient id="sky" x2="0" y2="1"><stop stop-color="#E3E8F0"/><stop offset="1" stop-color="#C9D2DF"/></linearGradient>' +
  '<linearGradient id="light" x2="0" y2="1"><stop stop-color="#fff" stop-opacity=".42"/><stop offset=".5" stop-color="#fff" stop-opacity=".06"/><stop offset="1" stop-color="#10141c" stop-opacity=".32"/></linearGradient></defs>' +
  '<rect width="720" height="540" fill="url(#sky)"/><rect y="424" width="720" height="116" fill="#B4BDCB"/>'

const wheel = (x: number) =>
  `<circle cx="${x}" cy="400" r="52" fill="#23272F"/><circle cx="${x}" cy="400" r="32" fill="#C9CDD6"/><circle cx="${x}" cy="400" r="9" fill="#5C6370"/>`

/**
 * Paints from back to front; the car faces left. The form changes cabin, pillars and tail, while
 * the shell's outer ends and the wheels stay where they are.
 */
function side(body: string, color: string) {
  // Body names without a form, 紧凑型 for one, are drawn as a sedan.
  const [foot, top, end, rear, roof, deck, pillars] = FORMS[body] ?? SEDAN
  const belt = 290
  /** The cabin's outline, or with `inset` its windows'. */
  const cabin = (inset: number) => {
    // The lower corners move in by twice the inset and the upper ones by once, while the belt
    // stays. A sedan's windows, with 18, get foot 233, top 310, end 497, rear 556 and roof 237.
    const [a, b, c, d, y] = [foot + inset * 2, top + inset, end - inset, rear - inset * 2, roof + inset]
    // A screen runs straight for 78 percent of its way, then curves into the roof. For a sedan's
    // cabin the curve starts at 197 + 95 * 0.78 = 271.1 across and 290 - 71 * 0.78 = 234.62 down,
    // and meets the roof at x 334.
    const at = (from: number, to: number) => from + (to - from) * 0.78
    return (
      `M${a} ${belt}L${at(a, b)} ${at(belt, y)}Q${b} ${y} ${b + 42} ${y}H${c - 42}` +
      `Q${c} ${y} ${at(d, c)} ${at(belt, y)}L${d} ${belt}Z`
    )
  }
  // Runs clockwise from the nose: bonnet, belt, tail and back beneath. It shares the belt with the
  // cabin, so that the two meet without a gap.
  const shell = `M52 388C50 346 56 312 88 304Q140 293 ${foot} ${belt}H${rear}Q650 ${deck - 4} 660 ${deck + 36}L666 378Q664 406 644 406H74Q54 406 52 388Z`
  // White at 30 percent over the same path lightens whatever colour is given, so no colour has to
  // be parsed.
  const lighter = (path: string) => `<path d="${path}" fill="${color}"/><path d="${path}" fill="#fff" opacity=".3"/>`
  // The pillars end 6 below the belt, where the shell, painted after them, hides their feet. The
  // wheels come last to cover the shell's lower edge.
  return (
    '<ellipse cx="360" cy="436" rx="288" ry="19" fill="#10141c" opacity=".22"/>' +
    lighter(cabin(0)) +
    `<path d="${cabin(18)}" fill="#475260"/>` +
    pillars.map((x) => lighter(`M${x} ${roof + 6}h18v${belt - roof}h-18z`)).join('') +
    `<path d="${shell}" fill="${color}"/><path d="${shell}" fill="url(#light)"/>` +
    '<rect x="58" y="324" width="38" height="16" rx="8" fill="#FFD89A"/><rect x="632" y="328" width="28" height="16" rx="7" fill="#FF6B52"/>' +
    wheel(185) +
    wheel(537)
  )
}

/** From the front, or with red lamps from behind. */
const end = (color: string, lamps: string) =>
  '<ellipse cx="360" cy="444" rx="220" ry="18" fill="#10141c" opacity=".22"/>' +
  '<rect x="170" y="380" width="66" height="62" rx="14" fill="#23272F"/><rect x="484" y="380" width="66" height="62" rx="14" fill="#23272F"/>' +
  `<path d="M226 262L262 178Q270 160 292 160H428Q450 160 458 178L494 262Z" fill="${color}"/><path d="M250 258L280 188Q284 178 296 178H424Q436 178 440 188L470 258Z" fill="#475260"/>` +
  [color, 'url(#light)']
    .map(
      (fill) =>
        `<path d="M160 300Q164 258 214 256H506Q556 258 560 300V384Q558 412 530 412H190Q162 412 160 384Z" fill="${fill}"/>`,
    )
    .join('') +
  `<rect x="178" y="296" width="74" height="26" rx="12" fill="${lamps}"/><rect x="468" y="296" width="74" height="26" rx="12" fill="${lamps}"/>` +
  '<rect x="286" y="306" width="148" height="24" rx="10" fill="#23272F" opacity=".7"/><rect x="300" y="356" width="120" height="32" rx="5" fill="#2F62D9"/>'

const DASHBOARD =
  '<rect width="720" height="540" fill="#2B313B"/><path d="M0 0H720V190Q360 130 0 190Z" fill="#AEBBCB"/><path d="M0 200Q360 140 720 200V330Q360 290 0 330Z" fill="#3A424F"/>' +
  '<rect x="300" y="196" width="200" height="112" rx="12" fill="#12161D"/><path d="M320 280l40-38 36 26 30-22 54 34z" fill="#4C7BF3"/>' +
  '<circle cx="170" cy="330" r="118" fill="none" stroke="#14181F" stroke-width="26"/><circle cx="170" cy="330" r="40" fill="#14181F"/><path d="M62 330h216M170 330v110" stroke="#14181F" stroke-width="22"/>' +
  '<rect x="560" y="220" width="110" height="26" rx="13" fill="#20262F"/>'

/**
 * Both seats are the same shapes moved by x. The widest part runs from x - 12 to x + 242, which
 * leaves 56 between the two.
 */
const SEATS =
  '<rect width="720" height="540" fill="#D9DEE6"/><path d="M0 470H720V540H0Z" fill="#4A5261"/>' +
  [90, 400]
    .map(
      (x) =>
        `<rect x="${x + 60}" y="70" width="110" height="76" rx="26" fill="#6B4A36"/><rect x="${x}" y="136" width="230" height="250" rx="44" fill="#7C5842"/>` +
        `<rect x="${x + 40}" y="160" width="150" height="206" rx="30" fill="#8F6950"/><rect x="${x - 12}" y="366" width="254" height="116" rx="40" fill="#7C5842"/>`,
    )
    .join('')

/** The views follow one another as a merchant takes them. */
export function carPicture(body: string, color: string, view: number) {
  // Functions, so that only the chosen view is drawn. The third mirrors the first: its matrix
  // sends x to 720 - x, and the car faces right.
  const views = [
    () => GROUND + side(body, color),
    () => GROUND + end(color, '#FFE3B0'),
    () => `${GROUND}<g transform="matrix(-1 0 0 1 720 0)">${side(body, color)}</g>`,
    () => GROUND + end(color, '#E8483F'),
    () => DASHBOARD,
    () => SEATS,
  ]
  // Views count from 1 and start over after the last: 7 gives 6 % 6 = 0, the first again. For 0
  // the index is -1, which finds nothing and leaves an empty picture.
  return svg(720, 540, views[(view - 1) % views.length]?.() ?? '')
}

/** A mark of one or two letters, for brands and merchants. */
export function mark(name: string) {
  // Two characters are taken only if both are ASCII letters, digits, `_`, `·` or `&`, otherwise
  // the first alone: `BYD` gives BY, 大众 gives 大.
  const letters = /^[\w·&]{2}/.test(name) ? name.slice(0, 2).toUpperCase() : (name[0] ?? '')
  const tone = toneOf(name)
  // The pattern lets `&` through, so the letters need escaping. Their length is taken before that,
  // and `A&` counts as two.
  return svg(
    160,
    160,
    `<circle cx="80" cy="80" r="76" fill="#fff"/><circle cx="80" cy="80" r="70" fill="${tone}" opacity=".1"/><circle cx="80" cy="80" r="70" fill="none" stroke="${tone}" stroke-width="5"/>` +
      `<text x="80" y="83" fill="${tone}" font-size="${letters.length > 1 ? 56 : 66}" font-weight="700" text-anchor="middle" dominant-baseline="central">${escape(letters)}</text>`,
  )
}

/** Three quick strokes of a pen. */
export const signature = () =>
  svg(
    400,
    160,
    '<path d="M52 52Q92 44 128 40M88 24Q92 84 60 128M64 88Q104 76 132 104M176 36Q164 88 150 124M158 68Q204 52 222 56Q206 104 178 128M250 48Q296 40 322 44M286 28Q290 92 274 124Q262 134 254 118M248 84Q300 72 352 80" fill="none" stroke="#1D2129" stroke-width="5" stroke-linecap="round" stroke-linejoin="round"/>',
  )

/**
 * The name only picks the tone and isn't written. White lies beneath because the tint over it is
 * mostly transparent.
 */
export function person(name: string) {
  const tone = toneOf(name)
  return svg(
    160,
    160,
    `<rect width="160" height="160" fill="#fff"/><rect width="160" height="160" fill="${tone}" opacity=".16"/><circle cx="80" cy="64" r="30" fill="${tone}" opacity=".75"/><path d="M20 160C20 120 46 104 80 104S140 120 140 160Z" fill="${tone}" opacity=".75"/>`,
  )
}

const ADVERTS: Record<string, [title: string, line: string, from: string, to: string]> = {
  wholesale: ['批发广场 · 每日上新', '车商直供，支持当日看车', '#2347C9', '#5B86FF'],
  report: ['历史报告 一键查询', '出险、维保、电池，一次看清', '#007D60', '#35B394'],
  finance: ['库存融资 随借随还', '以车为信，当天放款', '#B35900', '#FF9A3D'],
}
/**
 * Scaling applies before the shift, so x and y place the drawing's own origin. Its rightmost
 * point, 194, lands at 430 + 194 * 1.4 = 701.6 in a banner 750 wide. The stroke grows with the
 * size.
 */
const outline = (x: number, y: number, size: number) =>
  `<g transform="translate(${x} ${y}) scale(${size})" fill="none" stroke="#fff" stroke-width="9" stroke-linejoin="round" opacity=".45"><path d="M20 90L44 30Q48 20 60 20H140Q152 20 156 30L180 90M6 90H194V150H6ZM24 150V172H56V150M144 150V172H176V150M34 116H62M138 116H166"/></g>`

export function advert(name: string) {
  const [title, line, from, to] = ADVERTS[name] ?? ['澜驭云枢', '智慧车市系统', '#FF8034', '#FD5530']
  return svg(
    702,
    162,
    `<defs><linearGradient id="a"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs><rect width="702" height="162" fill="url(#a)"/>${outline(490, -12, 1)}` +
      `<text x="32" y="66" fill="#fff" font-size="32" font-weight="700">${title}</text><text x="32" y="108" fill="#fff" opacity=".88" font-size="24">${line}</text>`,
  )
}

const BANNERS = [
  ['真车实况 诚信优选', '每一台车都经过检测', '#FF8034', '#FD5530'],
  ['限时秒杀 天天有', '好价不等人', '#B4202A', '#E8594A'],
  ['高价收车 上门评估', '当天打款，手续代办', '#2347C9', '#5B86FF'],
  ['过户检测 一站办完', '市场内即可办理', '#007D60', '#35B394'],
] as const
/** At the head of a shop: higher than the others. */
export function banner(name: string) {
  // Only a digit at the very end of the name counts: `shop6` gives 6 % 4 = 2, the third banner.
  // Without one the first is taken, so the index stays within the table.
  const [title, line, from, to] = BANNERS[Number(/\d$/.exec(name) ?? 0) % BANNERS.length]!
  return svg(
    750,
    320,
    `<defs><linearGradient id="a" x2="1" y2="1"><stop stop-color="${from}"/><stop offset="1" stop-color="${to}"/></linearGradient></defs><rect width="750" height="320" fill="url(#a)"/>${outline(430, 70, 1.4)}` +
      `<text x="48" y="140" fill="#fff" font-size="44" font-weight="700">${title}</text><text x="48" y="196" fill="#fff" opacity=".88" font-size="28">${line}</text>`,
  )
}

/** What stands for a shop without a logo of its own. */
export const shopFront = () =>
  svg(
    160,
    160,
    '<circle cx="80" cy="80" r="76" fill="#fff"/><circle cx="80" cy="80" r="70" fill="#FFE9E2"/>' +
      '<path d="M44 74V116H116V74M40 52H120L126 72Q118 84 108 74Q94 86 80 74Q66 86 52 74Q42 84 34 72ZM68 116V92H92V116" fill="none" stroke="#FD5530" stroke-width="6" stroke-linejoin="round"/>',
  )

export const splash = () =>
  svg(
    750,
    1624,
    '<defs><linearGradient id="s" x2=".4" y2="1"><stop stop-color="#FF9A4D"/><stop offset="1" stop-color="#F0421C"/></linearGradient></defs><rect width="750" height="1624" fill="url(#s)"/>' +
      `${outline(120, 760, 2.55)}<text x="80" y="420" fill="#fff" font-size="84" font-weight="700">好车不等人</text><text x="80" y="510" fill="#fff" opacity=".9" font-size="38">全场车源，一部手机管到底</text>` +
      '<text x="375" y="1510" fill="#fff" opacity=".9" font-size="34" text-anchor="middle">澜驭云枢 · 智慧车市系统</text>',
  )

/** A paper with lines of label and value: licences, plates, cards. */
export const paper = (title: string, lines: [label: string, value: string][]) =>
  svg(
    720,
    480,
    `<rect width="720" height="480" fill="#C9D2DF"/><rect x="30" y="30" width="660" height="420" rx="18" fill="#FBFCFE"/><rect x="30" y="30" width="660" height="70" rx="18" fill="#DCE7F7"/>` +
      `<text x="360" y="78" font-size="32" font-weight="700" fill="#2F4A7A" text-anchor="middle">${title}</text>` +
      lines
        .map(
          ([label, value], index) =>
            `<text x="64" y="${156 + index * 56}" font-size="24" fill="#5C6370">${label}</text><text x="210" y="${156 + index * 56}" font-size="28" fill="#1F2329">${escape(value)}</text>`,
        )
        .join(''),
  )

/**
 * Digits stand 44 apart from x 34 on: the fourth is centred at 166 of 200, a fifth would be at
 * 210, outside. Each turns about its own middle, not about the picture's corner.
 */
export function captcha(digits: string) {
  const tilt = [-14, 9, -6, 12]
  return svg(
    200,
    72,
    '<rect width="200" height="72" fill="#FFF1E0"/><path d="M0 48Q60 10 110 42T200 24M0 20Q80 62 200 50" fill="none" stroke="#FD5530" stroke-width="2" opacity=".5"/>' +
      [...digits]
        .map(
          (digit, index) =>
            `<text x="${34 + index * 44}" y="50" font-size="42" font-weight="700" fill="#B35900" text-anchor="middle" transform="rotate(${tilt[index % 4]} ${34 + index * 44} 40)">${digit}</text>`,
        )
        .join(''),
  )
}

/** What a name says no more about: a person, a car, a ground or simply a picture. */
export function named(name: string) {
  // The first match wins, so `user_bg` is a person and not a background. The tests look for parts
  // of words and mind the case.
  if (/750x1624|splash/.test(name)) return splash()
  if (/head|user|avator|boy|girl/.test(name)) return person(name)
  if (/bg|background/.test(name))
    return svg(
      750,
      420,
      '<defs><linearGradient id="b" x2="0" y2="1"><stop stop-color="#FFDCCB"/><stop offset="1" stop-color="#FFF6F1"/></linearGradient></defs><rect width="750" height="420" fill="url(#b)"/>',
    )
  const ground = '<rect width="240" height="180" rx="12" fill="#F0F2F6"/>'
  const content = /car|che|vehicle|Pic/.test(name)
    ? '<path d="M66 104L84 70Q88 62 98 62H142Q152 62 156 70L174 104M56 104H184V134H56Z" fill="none" stroke="#B9C1CE" stroke-width="8" stroke-linejoin="round"/>'
    : '<circle cx="92" cy="66" r="13" fill="#CDD4DF"/><path d="M50 132L98 88L126 112L152 84L192 132Z" fill="#CDD4DF"/>'
  return svg(240, 180, ground + content)
}
