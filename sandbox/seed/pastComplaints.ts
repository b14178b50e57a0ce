/*
 * Lists the complaints of a single customer as plain data, with no logic of its own. Each entry
 * points at what was bought, through an order or a store purchase, and adds its age, its status
 * and the answers given in the complaint form. Answers that recur stand in two shared objects,
 * which are spread into the entries at load.
 */
import { ComplaintStatus } from '../model/complaints/complaintStatuses';

/** A complaint of the customer who has bought here for long. */
export interface PastComplaint {
  /** Names it for tests. */
  key: string;
  /** An order of `past.ts`, or the number of a purchase in a store. */
  order?: string;
  /**
   * The type would accept an entry with both an order and a purchase, or with neither; each entry
   * below gives exactly one.
   */
  purchase?: string;
  /**
   * An age instead of a date, so no entry names a calendar day. Nothing here sorts the list: its
   * order, from 1 to 240, is kept by hand.
   */
  daysAgo: number;
  status: string;
  /** The place of the product; without one it is about no product. */
  line?: number;
  /** About the first service of that product. */
  isService?: boolean;
  /**
   * Left out by the entries about a delivery, about a service and on paper.
   */
  transport?: string;
  /**
   * Keys and values are unchecked strings, so a misspelt key still compiles, and a flag is written
   * as '1'.
   */
  answers: Record<string, string>;
  description: string;
  photos?: string[];
  /** Handed in at a counter, so that the app can't open it. */
  isOnPaper?: boolean;
}

const { REGISTERED, IN_REVIEW, IN_SERVICE, ACCEPTED, REJECTED, WITHDRAWN } = ComplaintStatus;
/**
 * Spread first, so that a key written after it wins: the entry `home` keeps two of these answers
 * but has 'Gwarancja' as its claim_type. The entry `paper` holds this very object and not a copy,
 * so a write to its answers would change REPAIR too.
 */
const REPAIR = {
  claim_type: 'Niezgodność towaru z umową',
  expected_solution: 'Naprawa produktu',
  agree_to_replacement: 'Tak',
};
/**
 * Kept apart from REPAIR because the two don't go together everywhere: `photos` takes the account
 * without the repair, and `home` sets bank_account_number_not_exists in its place.
 */
const ACCOUNT = { bank_account_number: '61109010140000071219812874' };

/** Each status and each way to the service, the newest first. */
export const PAST_COMPLAINTS: PastComplaint[] = [
  {
    key: 'store',
    purchase: 'S101/000026020011',
    line: 0,
    daysAgo: 1,
    status: REGISTERED,
    transport: 'complaint_stationary_shop',
    answers: { ...REPAIR, ...ACCOUNT, serial_number_not_exists: '1' },
    description: 'Czajnik nie wyłącza się po zagotowaniu wody.',
  },
  {
    key: 'home',
    purchase: 'S101/F/0000026020012',
    line: 0,
    daysAgo: 2,
    status: IN_REVIEW,
    transport: 'complaint_home_service',
    answers: { ...REPAIR, claim_type: 'Gwarancja', bank_account_number_not_exists: '1' },
    description: 'Pralka zatrzymuje się przed wirowaniem i nie wypuszcza wody.',
  },
  {
    key: 'photos',
    order: 'tablet',
    line: 0,
    daysAgo: 3,
    status: IN_REVIEW,
    transport: 'complaint_courier',
    answers: {
      ...ACCOUNT,
      claim_type: 'Niezgodność towaru z umową',
      expected_solution: 'Wymiana produktu na nowy',
      agree_to_repair: 'Nie',
    },
    description: 'Na ekranie pojawiły się jasne plamy. Na zdjęciach widać je najlepiej na ciemnym tle.',
    photos: ['ekran.jpeg', 'ekran-z-boku.jpeg'],
  },
  {
    key: 'code',
    order: 'e-code',
    line: 0,
    daysAgo: 4,
    status: IN_REVIEW,
    transport: 'complaint_digital',
    answers: { digital_product_issue: 'Kod nie działa' },
    description: 'Strona pisze, że kod został już użyty.',
  },
  {
    key: 'delivery',
    order: 'vacuum',
    daysAgo: 5,
    status: IN_REVIEW,
    answers: { complaint_area: 'delivery' },
    description: 'Kurier zostawił paczkę u sąsiada, choć byłam w domu.',
  },
  {
    key: 'service',
    order: 'protected',
    line: 0,
    isService: true,
    daysAgo: 6,
    status: IN_REVIEW,
    answers: { complaint_area: 'service' },
    description: 'Zapłaciłam ratę za ochronę dwa razy.',
  },
  {
    key: 'locker',
    order: 'sold-out',
    line: 0,
    daysAgo: 8,
    status: IN_SERVICE,
    transport: 'complaint_parcel_locker',
    answers: { ...REPAIR, ...ACCOUNT },
    description: 'Po miesiącu przestał działać włącznik.',
  },
  {
    key: 'paper',
    purchase: 'S103/000026010013',
    line: 0,
    daysAgo: 9,
    status: IN_SERVICE,
    isOnPaper: true,
    answers: REPAIR,
    description: '',
  },
  {
    key: 'accepted',
    order: 'monitor',
    line: 0,
    daysAgo: 90,
    status: ACCEPTED,
    transport: 'complaint_courier',
    answers: { ...REPAIR, ...ACCOUNT },
    description: 'Monitor sam się wyłącza.',
  },
  {
    key: 'rejected',
    order: 'first',
    line: 0,
    daysAgo: 200,
    status: REJECTED,
    transport: 'complaint_parcel_locker',
    answers: { ...REPAIR, ...ACCOUNT },
    description: 'Pękła pokrywka.',
  },
  {
    key: 'withdrawn',
    purchase: 'S101/000025060015',
    line: 0,
    daysAgo: 240,
    status: WITHDRAWN,
    transport: 'complaint_stationary_shop',
    answers: { selected_path: 'simplified_complaint' },
    description: 'Ekspres przecieka.',
  },
];
