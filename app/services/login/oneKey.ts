import { oneKeyLogin } from '@/platform/oneKeyLogin'

/** Prepares the login with the number of the phone. False where the carrier offers none. */
export const initSYLogin = async (): Promise<boolean> => oneKeyLogin.isAvailable()
