// What the steps of a complaint tell: where it happened, what it was, and fixed words for some of it.

export const ComplaintHarvesterLocations = {
  COMPLAINT_LOGIN_FORM: 'Reklamacje - Formularz logowania',
  COMPLAINT_DESCRIPTION_PAGE: 'Strona Opis zgłoszenia',
  COMPLAINT_PAGE: 'Strona reklamacji',
  REPORT_COMPLAINT_PAGE: 'Strona zgłoś reklamację',
  COMPLAINT_DATA_PAGE: 'Strona Twoje dane i dostarczenie produktu',
  COMPLAINT_REASON_PAGE: 'Strona Powód zgłoszenia',
  COMPLAINT_SUMMARY_PAGE: 'Strona Podsumowanie zgłoszenia',
  COMPLAINT_MODAL_NO_LOGIN_FORM: 'Modal reklamacji, formularz reklamacja bez logowania',
  COMPLAINT_STEP_BUTTON: 'Formularz reklamacji, przycisk kierujący do podsumowania reklamacji',
  NONE: '',
} as const;

/**
 * The values are what gets reported as eventType, while the keys serve only the code. `as const`
 * keeps each value a literal type, from which records.ts builds HarvesterEventKind; without it the
 * kind would widen to string and a misspelt event would compile. That file also intersects this
 * map with two others, so a key used here must not return there with another value: two different
 * literals have no type in common.
 */
export const ComplaintHarvesterEvents = {
  COMPLAINT_LOGIN_FORM_ACTION: 'Complaint:LoginFormAction',
  CUSTOMER_START_COMPLAINT_BTN_CLICK: 'Customer:StartComplaintBtnClick',
  COMPLAINT_LOGIN_FORM_SHOWN: 'Complaint:LoginFormShown',
  COMPLAINT_SUMMARY_STEP_SUBMIT: 'Complaint:SummaryStepSubmit',
  COMPLAINT_DESCRIPTION: 'Complaint:Description',
  COMPLAINT_CATEGORY_BTN_CLICK: 'Complaint:CategoryBtnClick',
  COMPLAINT_SELECT_REASON: 'Complaint:SelectReason',
  COMPLAINT_REPORT_BTN_CLICKED: 'Complaint:ReportBtnClicked',
  COMPLAINT_PRODUCT_LIST_MODAL_SHOWN: 'Complaint:ProductListModalShown',
  COMPLAINT_FAULT_DRAWER_OPENED: 'Complaint:FaultDrawerOpened',
  COMPLAINT_FAULT_DRAWER_CONFIRMED: 'Complaint:FaultDrawerConfirmed',
  COMPLAINT_FAULT_DRAWER_ACCEPTED: 'Complaint:FaultDrawerAccepted',
  COMPLAINT_DATA_STEP_SUBMIT: 'Complaint:DataStepSubmit',
} as const;

/**
 * Unlike the kinds above, these texts are tied to no type in records.ts: the data of a request is
 * a record of unknown values. The compiler therefore can't tell whether a message fits its event,
 * and changing a text here changes what is reported without any type error.
 */
export const ComplaintHarvesterMessages = {
  COMPLAINT_CLICK_TYPE: 'kliknięcie w guzik Wybierz rodzaj usterki',
  COMPLAINT_CLICK_CONTINUE_TYPE: 'kliknięcie w guzik Kontynuuj zgłoszenie w drawerze wybierz rodzaj usterki',
  COMPLAINT_ERROR_FORM_VALIDATION: 'Błąd/Błędy walidacji formularza',
  COMPLAINT_OPEN_MODAL_FAULT: 'Otwarcie modala z wyborem usterki',
} as const;
