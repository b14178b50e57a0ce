/*
 * Checks the delivery calendar service against the sandbox's API: the choice of the first
 * transport, late and failed answers, quiet reloads and joined weekends. Answers are delayed or
 * replaced by spying on the repository, and failures come from sandbox faults. Both reach the
 * service because it works with the repository object that the container gives out.
 */
import { expect, it, vi } from 'vitest';
import { ProductPage } from '../identifiers';
import { openPage } from '../testing/openPage';

const KETTLE_OFFER = 90_160;

/**
 * The repository is shared and comes from the container, while the calendar service belongs to one
 * page and has to be taken from `page`.
 */
async function openCalendar() {
  const { page, container, sandbox } = await openPage();
  const repository = container.get(ProductPage.ProductDeliveryCalendarRepository);
  return { calendar: page.get(ProductPage.ProductDeliveryCalendarService), repository, sandbox };
}

it('chooses the first transport of a postcode and shows its days; a postcode without any has none', async () => {
  const { calendar } = await openCalendar();
  await calendar.loadForPostcode(KETTLE_OFFER, '00-001');
  expect(calendar.state.availableTransportTypes[0].elements.map(({ code }) => code)).toEqual([
    'kurier',
    'paczkomat',
    'pos',
  ]);
  expect(calendar.state.currentTransportMethod).toBe('kurier');
  // Two weeks, and a day more where they would end on a Saturday.
  expect([14, 15]).toContain(calendar.state.calendar.length);

  // No transport reaches this postcode, so the method becomes null and the days aren't asked for.
  // The first postcode's days were already emptied when the transports were loaded.
  await calendar.loadForPostcode(KETTLE_OFFER, '99-999');
  expect(calendar.state).toMatchObject({ currentTransportMethod: null, calendar: [], isError: false });
});

it("never shows another transport's prices, after a late answer or a failed one", async () => {
  const { calendar, sandbox, repository } = await openCalendar();
  const ask = (transportType: string) =>
    calendar.loadProductDeliveryCalendarWithFilters(KETTLE_OFFER, { transportType, postcode: '00-001' });
  // Fetched before the spy is set, so these are the sandbox's own days for the courier.
  const couriers = await repository.getProductDeliveryCalendarWithFilters(KETTLE_OFFER, {
    transportType: 'kurier',
    postcode: '00-001',
  });

  let answer!: (days: typeof couriers) => void;
  // Holds back just the next call. The one after it goes through to the real method, so the second
  // question is answered before the first.
  vi.spyOn(repository, 'getProductDeliveryCalendarWithFilters').mockReturnValueOnce(
    new Promise((resolve) => (answer = resolve)),
  );
  const late = ask('kurier');
  await ask('paczkomat');
  // The courier's days come last, but by then a newer load has begun, and the service drops them.
  answer(couriers);
  await late;
  expect(calendar.state.calendar[0].calendar_id).toBe(0);

  sandbox.fault({ kind: 'status', status: 500, path: '*/days*', times: 1 });
  await ask('kurier');
  // A load that isn't quiet empties the days before it asks, so the failure leaves none and counts
  // as an error.
  expect(calendar.state).toMatchObject({ calendar: [], isError: true, isLoading: false });
});

it('keeps its days while they are loaded anew in the background, also when that fails', async () => {
  const { calendar, sandbox } = await openCalendar();
  await calendar.loadForPostcode(KETTLE_OFFER, '00-001');
  const { calendar: days } = calendar.state;
  sandbox.fault({ kind: 'status', status: 500, path: '*/days*', times: 1 });
  // The fault is used up by the first pass, which keeps the very same array. The second pass
  // succeeds and puts an equal but new array in its place, hence `!isLoaded`.
  for (const isLoaded of [false, true]) {
    const filter = { transportType: 'kurier', postcode: '00-001' };
    const load = calendar.loadProductDeliveryCalendarWithFilters(KETTLE_OFFER, filter, { isQuiet: true });
    expect(calendar.state).toMatchObject({ calendar: days, isLoading: false });
    expect([await load, calendar.state.calendar === days]).toEqual([isLoaded, !isLoaded]);
    expect(calendar.state).toMatchObject({ calendar: days, isError: false });
  }
});

// The columns after the name are the `calendar_id`, the days flagged as joined and the days
// expected in the list. 13 June 2026 is a Saturday: with both days flagged Sunday the 14th stands
// for the weekend, with one flagged that one does.
it.each([
  ['both days flagged', 1, [13, 14], [12, 14, 15]],
  ['only Saturday flagged', 0, [13], [12, 13, 15]],
  ['only Sunday flagged', 0, [14], [12, 14, 15]],
  ['no day flagged', 0, [], [12, 13, 14, 15]],
])('lists a weekend with %s', async (_, calendar_id, flagged: number[], listed) => {
  const { calendar, repository } = await openCalendar();
  const days = [12, 13, 14, 15];
  vi.spyOn(repository, 'getProductDeliveryCalendarWithFilters').mockResolvedValue(
    days.map((day) => ({
      day: `2026-06-${day}`,
      day_of_week: '',
      month: '',
      disabled: false,
      calendar_id,
      join_weekend_days: flagged.includes(day),
    })),
  );
  await calendar.loadProductDeliveryCalendarWithFilters(KETTLE_OFFER, { transportType: 'kurier', postcode: '00-001' });
  expect(days.filter((_day, index) => calendar.showDay(index))).toEqual(listed);
});
