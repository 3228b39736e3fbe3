export type AddressFault = 'complete_info' | 'Receiving_verification' | 'telephone'

const CONSIGNEE = /^[\u4e00-\u9fa5_a-zA-Z0-9]+$/

export function isPhone(text: string) {
  return /^1\d{10}$/.test(text)
}

/** A mobile number of the mainland, by its first two digits. */
export const isMobile = (text: unknown) => /^1[3-9]\d{9}$/.test(String(text ?? ''))

/** A number at which a merchant is called: a mobile one, or one with its area. */
export const isContactPhone = (text: string) => text.length === 11

/** Why an address cannot be saved yet. */
export function addressFault(fields: { user_name: string, mobile: string, place: string, address: string }): AddressFault | undefined {
  const { user_name, mobile, place, address } = fields
  if (![user_name, mobile, place, address].every(field => field.trim())) return 'complete_info'
  if (!CONSIGNEE.test(user_name)) return 'Receiving_verification'
  if (!isPhone(mobile)) return 'telephone'
  return undefined
}

/** An address in one text: the region, such as "浙江省-杭州市-西湖区", a blank, and the street. One of the two may be missing. */
export const wholeAddress = (region: string, street: string) => [region, street.trim()].filter(Boolean).join(' ')

/** Whom something is sent to, as the page of its order says it. */
export const sentTo = ({ name, tel, address_xq }: { name: string, tel: string, address_xq: string }) => [name, tel, address_xq].join(' ')

export function addressParts(address: string) {
  const [whole, region, street = ''] = /^([\u4e00-\u9fa5]+(?:-[\u4e00-\u9fa5]+){1,2})(?:\s+(.*))?$/s.exec(address) ?? []
  return whole ? { region, street } : { region: '', street: address }
}
