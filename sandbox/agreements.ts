const TEXTS: Record<string, [title: string, ...paragraphs: string[]]> = {
  userAgreement: [
    '用户协议',
    '欢迎使用澜驭云枢。本协议由您与本平台共同订立，您勾选同意并登录后即生效。',
    '账号由所在车市或平台开通，仅限本人使用。请妥善保管密码；使用该账号进行的操作，视为您本人的操作。',
    '您应保证录入的车辆、客户与合同信息真实、合法。发布虚假车源或冒用他人资料的，平台可以停用账号。',
    '过户、检测、支付等服务由相应机构提供，其办理结果以该机构的凭证为准。',
    '本协议有变更时，我们会在登录页提示。您继续使用即表示接受新的内容。',
  ],
  privacy: [
    '隐私政策',
    '我们只收集办理车市业务所需的信息：手机号、姓名、所属车市与车商，以及您主动上传的证件和车辆照片。',
    '相机、相册、电话和位置权限仅在您使用相应功能时申请，拒绝后其他功能不受影响。',
    '证件照片用于识别并填写表单，只对办理该业务的人员可见。',
    '您可以在“我的”中查看、更正资料或注销账号。注销后，除法律要求保存的交易记录外，资料将被删除。',
  ],
  sharingAuthorization: [
    '信息授权协议',
    '为完成检测、过户、支付与金融业务，您授权我们向承办机构提供该笔业务所必需的信息。',
    '授权范围以业务页面所列内容为限；承办机构不得将信息用于其他目的。',
    '您可以随时联系所在车市撤回授权，撤回不影响此前已经办理的业务。',
  ],
  privacy20240516: [
    '隐私政策（2024年5月16日）',
    '本版本自2024年5月16日起适用，现已由新版本取代，仅供查阅。',
    '我们收集手机号、姓名与所属车市，用于开通和验证账号。',
    '您上传的证件与车辆照片只用于办理相应业务。',
  ],
  privacy20240529: [
    '隐私政策（2024年5月29日）',
    '本版本自2024年5月29日起适用，现已由新版本取代，仅供查阅。',
    '与上一版本相比，增加了相机、相册和位置权限的使用说明。',
    '您可以在“我的”中注销账号。',
  ],
}

/** The pages that the sign-in links to. */
export function agreement(file: string) {
  const [title, ...paragraphs] = TEXTS[file.replace(/\.html$/, '')] ?? ['说明', '暂无内容。']
  return (
    `<!doctype html><html lang="zh-CN"><meta charset="utf-8"><meta name="viewport" content="width=device-width"><title>${title}</title>` +
    '<style>body{margin:0;padding:24px 20px 48px;font:16px/1.8 system-ui,sans-serif;color:#1f2329}h1{font-size:22px}</style>' +
    `<h1>${title}</h1>${paragraphs.map((text, index) => `<p>${index ? `${index}. ` : ''}${text}</p>`).join('')}</html>`
  )
}
