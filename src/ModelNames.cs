// The models' classes that share a name with a message of the protocol.
global using TutorialType = Gloamcraft.Models.TutorialType;
global using UserInfo = Gloamcraft.Models.UserInfo;
