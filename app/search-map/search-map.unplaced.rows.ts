import { reactive } from 'vue'
import { expect, vi } from 'vitest'
import { I18NEN } from '@/_core/i18n/english'
import { row } from '@/_core/ui/unplaced-row.testing'
import type { Appointment, SearchMapPlace } from './search-map'
import Auxiliary from './search-map.auxiliary.include.mobile.unplaced.vue'
import AppointmentForm from './search-map.doctors.appointment.mobile.unplaced.vue'
import Appointments from './search-map.doctors.appointments.mobile.unplaced.vue'
import Invite from './search-map.doctors.invite.mobile.unplaced.vue'
import DoctorsList from './search-map.doctors.list.mobile.unplaced.vue'
import Tabs from './search-map.doctors.mobile.unplaced.vue'
import MyDoctors from './search-map.doctors.my.mobile.unplaced.vue'
import Filter from './search-map.filter.include.mobile.unplaced.vue'
import Cards from './search-map.item.template.mobile.unplaced.vue'
import List from './search-map.list.mobile.unplaced.vue'

const store: SearchMapPlace = {
  id: 3,
  name: 'Farmácia Sol',
  international_phone_number: '+5511999',
  formatted_address: 'Rua Azul 1',
  metadata: [
    { status: true, icon: 'fa fa-car', label: 'Estacionamento' },
    [{ status: false, icon: 'fa fa-money', label: 'Dinheiro' }],
  ],
  sref: 'somewhere',
  srefLabel: 'READ_MORE',
}
const doctor = { id: 5, name: 'Dra. Lima', sref: 'somewhere' }
const city = { name: 'Santos', metadata: { stores: [store], doctors: [doctor] } }
const state = { name: 'São Paulo', metadata: { administrative_area_level_2: [city] } }

const [filter, go, doSearchMap, load] = [vi.fn(), vi.fn(), vi.fn(), vi.fn()]
const search = { query: '', filter }
const list = {
  ...search,
  go,
  isSearch: false,
  searchedLocations: [doctor],
  locations: [{ metadata: { administrative_area_level_1: [state] } }],
  pagination: { end: true },
  results: [store],
}
const options = reactive({ types: { stores: true } })
const nameTheType = () => (I18NEN.value = { ...I18NEN.value, 'SEARCH.MAP.FILTER.STORES': 'Lojas' })
const appointment = reactive<Appointment>({})
const morning = { label: 'Manhã', value: 1 }

export default [
  row(List, {
    inputs: { vm: list },
    async act(user) {
      filter.mockClear()
      await user.type('Search for...', 'sol')
      expect([list.query, filter.mock.calls.length]).toEqual(['sol', 1])
    },
    shows: ['São Paulo', 'Santos', 'Farmácia Sol', 'No More Results'],
    hides: ['Dra. Lima'],
    control: { name: '+5511999', address: 'tel:+5511999' },
  }),
  row(List, {
    when: 'during a search',
    inputs: { vm: { ...list, isSearch: true, results: [] } },
    shows: ['Dra. Lima', 'No Results Available'],
    hides: ['Santos', 'No More Results'],
  }),
  row(DoctorsList, { inputs: { vm: list }, shows: ['Santos', 'Dra. Lima'], hides: ['Farmácia'] }),
  row(Cards, {
    inputs: { places: [store, doctor], vm: { go } },
    shows: ['Rua Azul 1', 'Estacionamento'],
    hides: ['Dinheiro'],
    control: { name: 'Read More', calls: go, with: [store] },
  }),
  row(Filter, {
    inputs: { vm: { options, doSearchMap } },
    prepare: nameTheType,
    async act(user) {
      await user.tap('Lojas')
      expect(options.types.stores).toBe(false)
    },
    shows: ['Filter'],
    control: { name: 'Done', calls: doSearchMap },
  }),
  row(Auxiliary, {
    inputs: { vm: { options, doSearchMap } },
    prepare: nameTheType,
    shows: ['Filter', 'Lojas'],
  }),
  row(Tabs, {
    inputs: {},
    shows: ['Médicos', 'Agendamentos'],
    control: { name: 'Seus Médicos', leadsTo: 'app.search.map.doctors.my' },
  }),
  row(MyDoctors, {
    inputs: { vm: { ...search, doctors: [store, doctor] } },
    shows: ['Recusar', 'Aceitar', 'Invite'],
    hides: ['Remover Acesso'],
    control: { name: 'Aguardando', isDisabled: true },
  }),
  row(Appointments, {
    inputs: { vm: { ...search, doctors: [store] } },
    shows: ['Rua Azul 1', '25/09/2018 15:30', 'Confirmado', 'Desmarcar'],
  }),
  row(AppointmentForm, {
    inputs: {
      vm: { load, doctor, appointment, options: { timePreference: [morning], payment: [] } },
    },
    slots: { default: () => 'The contact card' },
    async act(user) {
      await user.type('Preferência de Horário', 'Manhã')
      await user.tap('Compartilhar dados com o médico')
      expect(appointment).toMatchObject({ timePreference: morning, shareData: true })
    },
    shows: ['The contact card', 'Forma de Pagamento'],
    control: { name: 'Create', leadsTo: 'app.search.map.doctors.appointments' },
  }),
  row(Invite, {
    inputs: { vm: { load, appointment } },
    async act(user) {
      await user.type('Por que devemos entrar em contato com esse médico?', 'É ótima')
      expect(appointment.comments).toBe('É ótima')
    },
    shows: ['Convide o seu médico de confiança', 'Nome', 'Telefone', 'Endereço'],
    control: { name: 'Invite', leadsTo: 'app.search.map.doctors.appointments' },
  }),
]
