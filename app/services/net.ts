/** The server's API: one method for each endpoint. */
export * as Net from './endpoints'
