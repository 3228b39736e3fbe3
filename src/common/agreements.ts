/** Where the legal pages are that somebody agrees to: the app asks, and before its first start the phone. */
export const agreements = (given: Record<string, string | undefined>, server: string) => ({
  userAgreement: given.VITE_USER_AGREEMENT || `${server}/operator/pages/user-agreement.html`,
  privacyPolicy: given.VITE_PRIVACY_POLICY || `${server}/operator/pages/privacy-policy.html`,
})
