import type { Codeless, Id, Nothing } from './envelope'

interface Question<Type, Value> {
  /** Key under which the answer is saved. */
  field: string
  name: string
  form_type: Type
  value: Value
}

interface Choice<Type, Value, Option> extends Question<Type, Value> {
  setting: Option[]
}

export type FormQuestion =
  | Question<'customer' | 'text' | 'textarea' | 'number' | 'mobile' | 'email', string>
  | Choice<'select', string, string>
  | Choice<'checkbox', string[], string>
  /** `default_value` is the label of the option that `value` names. */
  | Choice<'apis', Id | '', { label: string, value: Id }> & { default_value: string }
  /** Of any other type: nobody can answer it here, and it goes back as it came. */
  | Question<'', unknown>

/** Whom a form is filled in for; the link to it names them. */
export interface FormLink {
  types: string
  user_id: string
  action_id: string
  token: string
}

export interface LoadedForm {
  list: FormQuestion[]
  platform: string
  platform_id: string
  action_id: Id
}

export interface QuestionnairesApi {
  '/api/mch/noLogin/getToken': Codeless<{ fields: Omit<FormLink, 'token'>, data: { token: string } }>
  '/api/mch/noLogin/getFormOfField': { fields: FormLink, data: LoadedForm }
  '/api/mch/noLogin/storeH5FormSave': { fields: Record<string, unknown>, data: Nothing }
}
