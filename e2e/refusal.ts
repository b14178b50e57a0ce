/** The phone refuses a call, as when the customer cancels a prompt. Many plugins give a message and no code. */
export const refusal = (code?: string, message = 'The phone refuses') => ({ refusedWith: { message, code } });

/** The call is never answered. */
export const silence = () => new Promise<never>(() => {});
