/*
 * Serves a questionnaire in three calls that must come in order. getToken ties a new token to the
 * customer form, getFormOfField trades it for the questions and a platform_id, and storeH5FormSave
 * puts the answers under that platform_id.
 */
import type { QuestionnairesApi } from '../../contract/questionnaires'
import { num, open, refuse, type Answers } from '../answers'
import { newToken } from '../secrets'

const CUSTOMER_FORM = 1

export const questionnaires: Answers<QuestionnairesApi> = {
  '/api/mch/noLogin/getToken': open((_, { world }) => {
    const token = newToken()
    world.formTokens.set(token, CUSTOMER_FORM)
    return { token }
  }),

  '/api/mch/noLogin/getFormOfField': open(({ user_id, action_id, token }, { world }) => {
    const form = world.forms.find(({ id }) => id === world.formTokens.get(String(token)))
    const store = world.branches.find(({ id }) => id === num(action_id))
    if (!form || !store) refuse('问卷链接无效')
    const platform_id = newToken()
    // Entered without answers as soon as the form is opened, so opening it twice leaves two
    // entries.
    world.filledForms.push({ platform_id, form: form.id, user_id: num(user_id), store_id: store.id })
    return { list: form.questions, platform: 'h5', platform_id, action_id: store.id }
  }),

  '/api/mch/noLogin/storeH5FormSave': open((sent, { world }) => {
    const filled = world.filledForms.find(({ platform_id }) => platform_id === sent.platform_id)
    const form = world.forms.find(({ id }) => id === filled?.form)
    if (!filled || !form) refuse('问卷已失效')
    // Only the form's own fields are kept, with '' for those not sent. Sending again replaces all
    // earlier answers.
    filled.answers = Object.fromEntries(form.questions.map(({ field }) => [field, sent[field] ?? '']))
    return {}
  }),
}
