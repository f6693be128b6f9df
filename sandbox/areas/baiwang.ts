import { newId, now } from '../make'
import { follow, type Invoice, invoices } from '../records/invoices'
import { type Ask, found, refuse, serve, told } from '../serve'

/** The issued invoice that the outside service knows by our record's id. */
function issued(ask: Ask, by = 'serialNo') {
  const invoice = found(invoices, ask, by)
  return invoice.invoiceNumber ? invoice : refuse('该发票尚未开具')
}
const issuer = ({ subCompanyName }: Invoice) => ({
  name: subCompanyName,
  address: '浙江省杭州市滨江区钱江路1号',
  phone: '0571-86600001',
  taxNo: '91330108MA2CC7X041',
  bank: ['中国银行杭州滨江支行', '3719 6650 0021'] as const,
})

serve('/baiwang', {
  'POST getUsedcarissueByInvoiceNo': (ask) => {
    const { body, user } = ask
    const invoice = invoices.rows.find(({ invoiceNumber }) => invoiceNumber === body.invoiceNo)
    if (!invoice) return refuse('未查询到发票')
    found(invoices, { ...ask, user, body: { id: invoice.id }, params: {} })
    const company = issuer(invoice)
    // On a red invoice the dealer gives back what he has sold: he stands where the buyer did.
    const red = invoice.invoiceType === '1'
    const dealer = invoice.drawerType === '01'
    const own = (side: 'seller' | 'buyer') => ({
      [`${side}Name`]: company.name,
      [`${side}Address`]: company.address,
      [`${side}Telphone`]: company.phone,
      [`${side}BankName`]: company.bank[0],
      [`${side}BankNumber`]: company.bank[1],
    })
    return {
      drawerType: invoice.drawerType,
      invoiceType: invoice.invoiceType,
      invoiceNo: invoice.invoiceNumber,
      paperInvoiceNo: invoice.paperInvoiceFlag === '1' ? null : '00418826',
      paperInvoiceCode: invoice.paperInvoiceFlag === '1' ? null : '033002400117',
      invoiceDate: invoice.invoiceAt?.slice(0, 10),
      invoiceQrCode: `01,32,,${invoice.invoiceNumber},${invoice.transactionPrice},${invoice.invoiceAt?.slice(0, 10)}`,
      orgCode: '133010800',
      buyerName: invoice.newMasterName,
      buyerTaxNo: red && dealer ? company.taxNo : invoice.newMasterIdNum,
      buyerAddress: invoice.newMasterAddress,
      buyerTelphone: invoice.newMasterPhone,
      ...own(red && dealer ? 'buyer' : 'seller'),
      drawer: '何晓云',
      remarks: invoice.chargeExplain,
      electricInvoiceDetails: [{ goodsTotalPrice: invoice.transactionPrice }],
      invoiceUsedCarInfoList: [
        {
          personalName: invoice.oldMasterName,
          personalCode: invoice.oldMasterIdNum,
          personalAddress: invoice.oldMasterAddress,
          personalTelephone: invoice.oldMasterPhone,
          licensePlate: invoice.currentPlateNumber,
          registryNo: invoice.regCertificateNum,
          vehicleType: invoice.vehicleType,
          vehicleNo: invoice.vin,
          brandModel: invoice.brandNumber,
          vehicleAdministration: invoice.intoDmv,
        },
      ],
    }
  },
  'POST getCreateInfoBySerialNo': (ask) => {
    issued(ask)
    const { phone, email } = ask.body
    return phone || email ? told(`发票已发送至${phone ?? email}`) : refuse('请填写接收方式')
  },
  'POST getQueryQdInvoiceBySerialNo': (ask) =>
    JSON.stringify({ pdfUrl: `/host/invoices/${issued(ask).invoiceNumber}.pdf` }),
  'POST getQueryInfoBySerialNo': (ask) =>
    told('查询成功', JSON.stringify({ queryData: `https://invoice.example.com/q?no=${issued(ask).invoiceNumber}` })),
  'POST getUsedcarissue': (ask) => {
    const invoice = issued(ask, 'invoiceId')
    if (invoice.invoiceStatus !== '1') refuse('只能红冲已开具的发票')
    if (!ask.body.entryIdentity || !ask.body.redInvoiceLabel) refuse('请填写录入方身份和红冲原因')
    invoice.invoiceStatus = '5'
    follow(invoice)
    const invoiceNumber = `24332${String(Date.now()).padStart(15, '0')}`
    const red = { invoiceType: '1', invoiceStatus: '1', invoiceNumber, redInvoiceNo: invoiceNumber }
    invoices.add({ ...invoice, ...red, id: newId(), createdAt: now(), invoiceAt: now() })
    return told('红冲成功')
  },
})
