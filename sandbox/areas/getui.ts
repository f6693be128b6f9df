import { administrators, refuse, serve, told } from '../serve'

serve('/getui', {
  'POST sendSingleById': ({ user }) => (administrators(user) ? told('推送成功') : refuse('您没有权限进行此操作')),
})
