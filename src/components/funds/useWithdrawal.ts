import type { BankCard, WithdrawalTerms, Withdrawn } from '@contract/funds'
import { computed, reactive, ref, watch } from 'vue'
import { useTill } from '@/subjects/till'
import { useCode } from '@/common/codes'
import { busy, toast } from '@/common/feedback'
import { tell } from '@/common/gate'
import { useLoad } from '@/common/loads'
import { onward } from '@/common/onward'
import { asSent } from '@/common/req/attempts'
import { newAttempt, useSubmit } from '@/common/submits'
import { costly, useCostly } from '@/common/unsaved'
import { distribution_form, putForward as texts, rechargeSucess } from '@/language/funds'
import { timeLeft } from '@/language/pack'
import { cutMoney, decimal } from '@/rules/money'
import type { FundsOwner } from './owners'

/** Money on its way to a bank card. Each tap sends it once; where no answer comes, the balance says whether it has left. */
export function useWithdrawal(owner: FundsOwner, done: (what: Withdrawn) => void) {
  const form = reactive({ put_mon: '', input_code: '' })
  const card = ref<number>()
  let attempt = newAttempt()
  // another amount, or another card, is another withdrawal
  watch(() => [form.put_mon, card.value], () => attempt = newAttempt())
  let paid: Withdrawn | undefined
  /** Nobody knows yet what became of it, and what could be withdrawn before. */
  let unsure: { what: Withdrawn, before: string } | undefined
  const { isOpen, announce } = useTill()

  /** Whether what was sent without an answer has left by now. */
  function settle(now: string) {
    if (!unsure) return
    const { what, before } = unsure
    unsure = undefined
    const less = decimal(before).minus(decimal(now)).toFixed(2)
    if (less === what.money) {
      paid = what
      if (pending.value) return
      toast(rechargeSucess.title_p1)
      go(() => done(what))
    }
    else {
      announce(() => toast(Number(less) ? texts.unknown : texts.notArrived, 4000))
    }
  }

  let go = onward()
  const { data: terms, problem, load } = useLoad<WithdrawalTerms>(() => {
    go = onward()
    return owner.terms()
  }, ({ cards, money: now }) => {
    // one that is gone by now is not replaced: the money would go elsewhere
    card.value ??= cards[0]?.id
    settle(now)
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

  /** Whoever has left meanwhile sees no result page. */
  function sent() {
    if (paid && !isOpen()) announce(() => toast(rechargeSucess.title_p1))
    return !!paid
  }

  const { submit: _sumber, pending } = useSubmit(async () => {
    if (!unsure) {
      const wrong = fault() || !chosen.value && texts.noCard || !form.input_code && texts.verification_placeholder
      if (wrong) {
        toast(wrong)
        return false
      }
      const { Bank_name, Bank_card_number, id: bank_id } = chosen.value!
      const what = { Bank_name, Bank_card_number, money: cutMoney(form.put_mon) }
      const before = terms.value!.money
      const answer = await busy('', () => owner.withdraw({ money: what.money, bank_id, keyCode: form.input_code, attempt }), false)
      if (answer.ok) {
        paid = { ...what, id: answer.data.id }
        return sent()
      }
      if (!answer.lost) {
        announce(() => tell(answer))
        return false
      }
      unsure = { what, before }
    }
    if (!await busy('', () => asSent(Promise.resolve(load())), false)) announce(() => toast(texts.unknown, 4000))
    return sent()
  }, () => paid && done(paid))
  useCostly(() => pending.value ? { what: costly.withdrawal, place: owner.listed() } : undefined)

  return { terms, problem, load, form, card, keepCard, chosen, label, waiting, _verif, _put, _money, _sumber, pending }
}
