// The models' classes that share a name with a message of the protocol.
global using UserInfo = Gloamcraft.Models.UserInfo;
global using TutorialType = Gloamcraft.Models.TutorialType;
