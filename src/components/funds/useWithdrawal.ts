import type { BankCard, WithdrawalTerms, Withdrawn } from '@contract/funds'
import { computed, onScopeDispose, reactive, ref } from 'vue'
import { useCode } from '@/common/codes'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { newAttempt, useSubmit } from '@/common/submits'
import { distribution_form, putForward as texts, rechargeSucess } from '@/language/funds'
import { timeLeft } from '@/language/pack'
import { cutMoney, decimal } from '@/rules/money'
import type { FundsOwner } from './owners'

/** Money on its way to a bank card. Whatever happens on the way, one attempt takes it once. */
export function useWithdrawal(owner: FundsOwner, done: (what: Withdrawn) => void) {
  const form = reactive({ put_mon: '', input_code: '' })
  const card = ref<number>()
  const attempt = newAttempt()
  let paid: Withdrawn | undefined
  /** The attempt was sent and nobody knows yet what became of it. */
  let unsure = false
  let gone = false
  onScopeDispose(() => gone = true)

  let go = onward()
  const { data: terms, problem, load } = useLoad<WithdrawalTerms>(() => {
    go = onward()
    return owner.terms(attempt)
  }, ({ cards, withdrawn }) => {
    if (!cards.some(({ id }) => id === card.value)) card.value = cards[0]?.id
    if (withdrawn) {
      // what was told before is over
      if (unsure) toast(rechargeSucess.title_p1)
      go(() => done(withdrawn))
    }
    else if (unsure) {
      toast(texts.notArrived, 4000)
    }
    unsure = false
  }, true)
  const chosen = computed(() => terms.value?.cards.find(({ id }) => id === card.value))

  /** A card that was just added, or put right, is there whether the list loads anew or not. */
  function keepCard(added: BankCard) {
    if (!terms.value) return
    terms.value.cards = [...terms.value.cards.filter(({ id }) => id !== added.id), added]
    card.value = added.id
  }

  const { label, waiting, _verif } = useCode({ obtain: texts.getCode, again: texts.countdown }, owner.sendCode, timeLeft)

  function _put() {
    form.put_mon = terms.value?.money ?? ''
  }

  function fault() {
    const amount = decimal(form.put_mon)
    if (amount.lte(0)) return texts.noMoney
    if (amount.lt(decimal(terms.value?.min_amount))) return texts.tooLittle
    if (amount.gt(decimal(terms.value?.money))) return texts.tooMuch
    const most = terms.value?.max_amount
    return most && amount.gt(decimal(most)) ? distribution_form.tooMuch : ''
  }

  /** What is wrong with an amount is said as soon as it stands. */
  function _money() {
    if (!form.put_mon) return
    form.put_mon = cutMoney(form.put_mon)
    const wrong = fault()
    if (wrong) toast(wrong)
  }

  const { submit: _sumber, pending } = useSubmit(async () => {
    // what was read since may hold the attempt already: then the server alone can say what is wrong
    const wrong = !unsure && (fault() || !chosen.value && texts.noCard || !form.input_code && texts.verification_placeholder)
    if (wrong) {
      toast(wrong)
      return false
    }
    const fields = { money: cutMoney(form.put_mon), bank_id: card.value!, keyCode: form.input_code, attempt }
    const told = unsure
    let answer = await busy('', () => owner.withdraw(fields))
    // it may have arrived all the same: the same attempt again says so
    if (answer.lost) answer = await busy('', () => owner.withdraw(fields))
    unsure = !!answer.lost
    if (answer.ok) {
      paid = answer.data
      // whoever has left meanwhile sees no result page, and what was told before is over
      if (gone || told) toast(rechargeSucess.title_p1)
    }
    else if (answer.lost) toast(texts.unknown, 4000)
    else tell(answer)
    return answer.ok
  }, () => paid && done(paid))

  return { terms, problem, load, form, card, keepCard, chosen, label, waiting, _verif, _put, _money, _sumber, pending }
}
