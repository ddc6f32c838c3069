// Friends, and those who would like to be.

/** Takes up what others have answered and asked. Fails silently. */
export async function checkFriendRequests(): Promise<void> {}
