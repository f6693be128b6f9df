// Holds the native project against what the installed plugins name themselves, so that an update which wants more of
// the phone fails here and not in the users' hands.
import { globSync, readFileSync } from 'node:fs'

const read = (pattern) =>
  globSync(pattern, { exclude: ['**/build/**', '**/[Tt]est*/**'] })
    .map((file) => readFileSync(file, 'utf8'))
    .join('\n')
const found = (text, pattern) => [...text.matchAll(pattern)].map(([, name]) => name)
const most = (text, pattern) => Math.max(0, ...found(text, pattern).map(Number))

const platforms = {
  android: {
    /** Where the project says what it runs on and asks for, and the plugin what it wants. */
    project: [
      'android/variables.gradle',
      'android/app/capacitor.build.gradle',
      'android/app/src/main/AndroidManifest.xml',
    ],
    plugin: ['android/build.gradle', 'android/src/main/**/*.{java,kt,xml}'],
    versions: {
      minSdk: [/minSdkVersion = (\d+)/g, /minSdk.* (\d+)$/gm],
      Java: [/JavaVersion\.VERSION_(\d+)/g, /JavaVersion\.VERSION_(\d+)/g],
    },
    rights: [/uses-permission android:name="android\.permission\.(\w+)"/g, /(?:Manifest|android)\.permission\.(\w+)/g],
  },
  ios: {
    project: ['ios/App/App.xcodeproj/project.pbxproj', 'ios/App/CapApp-SPM/Package.swift', 'ios/App/App/Info.plist'],
    plugin: ['Package.swift', '*.podspec', 'ios/**/*.swift'],
    versions: {
      iOS: [
        /(?:IPHONEOS_DEPLOYMENT_TARGET = |\.iOS\(\.v)(\d+)/g,
        /(?:\.iOS\(\.v|\.iOS\("|ios\.deployment_target *= *')(\d+)/g,
      ],
    },
    rights: [/<key>(NS\w+UsageDescription)<\/key>/g, /(NS\w+UsageDescription)/g],
  },
}

/** What each plugin asks for and the project does not have, as a list of complaints. */
export function missing(platform, plugins, unused) {
  const { project, plugin, versions, rights } = platforms[platform]
  const ours = project.map(read).join('\n')
  const granted = new Set([...found(ours, rights[0]), ...unused])
  return plugins.flatMap((name) => {
    const theirs = plugin.map((files) => read(`node_modules/${name}/${files}`)).join('\n')
    const newer = Object.entries(versions)
      .filter(([, [has, wants]]) => most(theirs, wants) > Math.min(...found(ours, has).map(Number)))
      .map(([what, [, wants]]) => `${what} ${most(theirs, wants)}`)
    const asked = [...new Set(found(theirs, rights[1]))].filter((right) => !granted.has(right))
    return [...newer, ...asked].map((what) => `${name} asks for ${what}`)
  })
}
