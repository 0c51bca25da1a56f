/*
 * Labels a user as "name - email", or by the name alone when the email is empty.
 */
import type { UserName } from "../../administration/users/userService";

export const userText = ({ name, email }: UserName): string => (email ? `${name} - ${email}` : name);
