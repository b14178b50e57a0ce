/** Another complaint begins: whoever holds anything of the former one forgets it. */
export class ComplaintResetStateEvent {}
