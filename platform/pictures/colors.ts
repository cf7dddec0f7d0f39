import { tenant } from '../../settings/tenants/demo.ts'

/** The colours of all drawings: those of the demo hub, and a few that go with them. */
export const colors = {
  night: tenant.theme.COLOR_PRIMARY_DARK,
  blue: tenant.theme.COLOR_PRIMARY,
  sky: '#9CC0D6',
  mist: tenant.theme.COLOR_PRIMARY_LIGHT,
  brick: tenant.theme.COLOR_SECONDARY,
  coral: '#E58A63',
  peach: '#F6CDB2',
  cream: tenant.theme.COLOR_SECONDARY_LIGHT,
  sun: '#F9E0B0',
  moss: '#4F7F72',
  sage: '#9DBFAE',
  plum: '#4B3B66',
  lilac: '#A58DB8',
  white: '#FFFFFF',
}
